/*
 * Reads the tables and then the texts, checks them against the rules and writes the encrypted
 * tables. Faults are collected in job.Problems instead of stopping at the first, and the rules and
 * the writing each start only while that list is empty. The tables must come before the texts,
 * because reading texts also adds rows for messages and stories. Write puts out the tables, then
 * the texts of each language, then the source with the messages.
 */
using Tarnel.Content.Sounds;
using Tarnel.Content.Tables.Rules;
using Tarnel.Engine.Content;
using Tarnel.Master;
using Tarnel.Master.Descriptions;
using Tarnel.Master.Writing;

namespace Tarnel.Content.Tables;

/// <summary>Compiles content/master and content/text into the encrypted files of tables and texts.</summary>
public sealed class TableStep : IContentStep
{
    public void Run(ContentJob job)
    {
        var tables = ReadTables(job);
        var languages = ReadTexts(job, tables);
        // The rules need complete tables: rows left out by a failed read would make them report
        // consequences instead of causes. Problems that the job already had count as well.
        if (job.Problems.Count == 0)
        {
            job.Problems.AddRange([
                .. KeyRules.Check(tables), .. ReferenceRules.Check(tables), .. CurveRules.Check(tables),
                .. GameRules.Check(tables), .. PassiveRules.Check(tables, job.Source), .. MaterialRules.Check(tables),
                .. PayRules.Check(tables), .. FeatureRules.Check(tables),
                .. TextRules.Check(tables, languages, new(Path.Combine(job.Source, "fonts"))),
                .. WordRules.Check(job.Source, languages),
                .. SenseRules.Check(tables, languages),
                .. FormRules.Check(languages),
                .. CueRules.Check(tables, new ScoreFolder(job))]);
        }
        if (job.Problems.Count > 0) return;
        // A gap in a translation is printed but doesn't stop the writing, because TextOf falls
        // back to English.
        foreach (var lack in TextRules.Untranslated(tables, languages)) Console.WriteLine(lack);
        Write(job, tables, languages);
    }

    internal static TableSet ReadTables(ContentJob job)
    {
        var tables = new TableSet();
        var files = Directory.GetFiles(Path.Combine(job.Source, "master"), "*.json");
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            // A broken file costs only its own rows; the others are still read, so that one run
            // shows the problems of them all.
            try
            {
                var source = JsonSource.Read(file);
                if (!MasterTables.All.TryGetValue(Path.GetFileNameWithoutExtension(file), out var table))
                    throw source.Error("no table is called like this file");
                tables[table.Name].AddRange(new RowReader(table, job.Problems).Read(source));
            }
            catch (SourceException e)
            {
                job.Problems.Add(e.Problem);
            }
        }
        return tables;
    }

    private static List<TextSet> ReadTexts(ContentJob job, TableSet tables)
    {
        var languages = new List<TextSet>();
        // The order of the folders decides in which order new rows of messages and stories join
        // the tables, so it is fixed by sorting.
        foreach (var folder in Directory.GetDirectories(Path.Combine(job.Source, "text")).Order(StringComparer.Ordinal))
        {
            if (TPLanguage.GetLanguage(Path.GetFileName(folder)) is { } language)
                languages.Add(TextSet.Read(folder, language, tables, job.Problems));
            else job.Problems.Add(new Problem(folder, 1, "the game has no language of this code"));
        }
        return languages;
    }

    private static void Write(ContentJob job, TableSet tables, List<TextSet> languages)
    {
        var password = TableSettings.Load(job.Settings).TablePassword;
        foreach (var table in MasterTables.All.Values)
        {
            var address = MasterAddressableAssetAddressResolver.ToAddress(table.Name);
            Write(address, table, tables[table.Name].ConvertAll(row => row.Values));
        }
        foreach (var texts in languages)
        {
            foreach (var name in GlobalL10NMasterContainer.LocalizedTables())
            {
                var address = MasterAddressableAssetAddressResolver.ToTextAddress(texts.Language, name);
                // Text tables share the layout of MasterLocalization; the address tells language
                // and table apart.
                Write(address, MasterTables.All["MasterLocalization"], TextRows(name, texts));
            }
        }
        // Labels and texts are both taken from this list, so in each language the text at an index
        // belongs to the label at the same index.
        var messages = tables["MasterMessage"];
        job.Write(LanguageSource.File, LanguageSource.Write(
            messages.Select(row => row.Text("Label")!),
            languages.Select(texts => (texts.Language, messages.Select(row => TextOf(row, "message", texts))))));

        // What a language lacks is shown in English. A text that was left out there too is stored empty: a row without
        // one would show a placeholder.
        string TextOf(SourceRow row, string key, TextSet texts) =>
            (texts.Find(row.Table.Name, row.Id, key) ?? languages.English()?.Find(row.Table.Name, row.Id, key))?.Text
            ?? "";

        // Each text column of a row gives an entry, even if no language has the text: the name of
        // row 12 becomes target 12, column "name" and whatever TextOf finds.
        List<Dictionary<string, object>> TextRows(string table, TextSet texts) =>
        [
            .. from row in tables[table]
               from column in row.Table.Columns
               where column.IsText
               select new Dictionary<string, object>
               {
                   ["LocalizationTargetId"] = row.Id,
                   ["ColumnName"] = column.TextKey,
                   ["Text"] = TextOf(row, column.TextKey, texts),
               },
        ];

        void Write(string address, TableDescription table, List<Dictionary<string, object>> rows) =>
            job.Write(address, Cryptograph.Encrypt(TableWriter.Write(table, rows), password));
    }
}
