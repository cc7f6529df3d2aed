using System;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;
using Tarnel.Master.Descriptions;

namespace Tarnel.Generators.Tables;

/// <summary>Writes the row type and the container of each table that a .tables file describes.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class MasterTableGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor s_error = new(
        "TABLE001", "Bad table description", "{0}", "Tables", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider
            .Where(file => file.Path.EndsWith(".tables", StringComparison.Ordinal))
            .Select((file, stop) => (Name: FileName(file.Path), Text: file.GetText(stop)?.ToString() ?? ""));
        context.RegisterSourceOutput(files, (output, file) =>
        {
            try
            {
                var source = new StringBuilder("#nullable enable\nnamespace Tarnel.Master;\n");
                foreach (var table in TableDescription.Parse(file.Name, file.Text)) Write(source, table);
                output.AddSource(file.Name + ".g.cs", SourceText.From(source.ToString(), Encoding.UTF8));
            }
            catch (FormatException e)
            {
                output.ReportDiagnostic(Diagnostic.Create(s_error, Location.None, e.Message));
            }
        });
    }

    private static string FileName(string path) => path.Substring(path.LastIndexOfAny(['/', '\\']) + 1);

    private static void Write(StringBuilder source, TableDescription table)
    {
        var kinds = string.Concat(table.Columns.Select(c => c.Kind));
        var interfaces = $"IMasterRow<{table.Name}>" + (table.IsItem ? ", IMasterItem" : "");
        source.Append(table.IsValue
            ? $$"""

                public readonly partial record struct {{table.Name}}(RowView Row) : {{interfaces}}
                {
                    public bool IsValid => Row.IsValid;
                    public bool Equals({{table.Name}} other) => Row.Equals(other.Row);
                    public override int GetHashCode() => Row.GetHashCode();

                """
            : $$"""

                public sealed partial class {{table.Name}}(RowView row) : MasterRow(row), {{interfaces}}
                {

                """);
        source.Append($"    static string IMasterRow<{table.Name}>.Columns => \"{kinds}\";\n");
        source.Append($"    static {table.Name} IMasterRow<{table.Name}>.At(RowView row) => new(row);\n");
        if (table.IsItem) source.Append($"    long IMasterItem.Id => {table.IdColumn};\n");
        for (var id = 0; id < table.Columns.Count; id++) WriteColumn(source, table.Columns[id], id);
        source.Append("}\n");
        WriteContainer(source, table);
    }

    private static void WriteColumn(StringBuilder source, ColumnDescription column, int id)
    {
        var (type, getter) = column.Type switch
        {
            "text" => ("string", $"Localize(\"{column.TextKey}\")"),
            "string" => ("string?", $"String({id})"),
            "long" => ("long", $"Long({id})"),
            "int" => ("int", $"Int({id})"),
            "float" => ("float", $"Float({id})"),
            "bool" => ("bool", $"Bool({id})"),
            var name => (name, $"Int({id})"),
        };
        var cast = column.IsEnum ? $"({type})" : "";
        source.Append($"    public {type} {column.Name} => {cast}Row.{getter};\n");
    }

    private static void WriteContainer(StringBuilder source, TableDescription table)
    {
        var name = table.Name + "Container";
        source.Append($"\npublic sealed partial class {name} : MasterContainer<{name}, {table.Name}>\n{{\n");
        foreach (var key in table.Unique)
            WriteIndexer(source, table, key, "IReadOnlyDictionary", "Unique");
        if (table.Grouped != null) WriteIndexer(source, table, table.Grouped, "ILookup", "Grouped");
        var hasIds = table.Unique.Contains(table.IdColumn);
        if (hasIds) WriteFinders(source, table);
        source.Append("}\n");
        if (hasIds) WriteEntry(source, table, "Masters", table.Name.Substring("Master".Length));
        if (table.IsOfBattles) WriteEntry(source, table, "MasterManager", name);
    }

    private static void WriteFinders(StringBuilder source, TableDescription table) => source.Append($$"""
            /// <summary>The row of that id; without one, {{(table.IsValue ? "an invalid row" : "null")}}.</summary>
            public {{table.Name}}{{(table.IsValue ? "" : "?")}} Find(long id) =>
                {{table.IdColumn}}Indexer.GetValueOrDefault(id);

            /// <exception cref="MissingRowException">There is no row of that id.</exception>
            public {{table.Name}} Require(long id) =>
                {{table.IdColumn}}Indexer.TryGetValue(id, out var row)
                    ? row
                    : throw new MissingRowException("{{table.Name}}", id);

        """);

    private static void WriteEntry(StringBuilder source, TableDescription table, string group, string name) =>
        source.Append($$"""

        public sealed partial class {{group}}
        {
            public {{table.Name}}Container {{name}} => Table<{{table.Name}}Container>();
        }

        """);

    private static void WriteIndexer(
        StringBuilder source, TableDescription table, string key, string kind, string build)
    {
        var type = $"{kind}<{table.Column(key)!.Type}, {table.Name}>";
        source.Append($"    public {type} {key}Indexer => field ??= {build}(row => row.{key}!);\n");
    }
}
