/*
 * Builds test tables: Bytes turns dictionaries of column values into a table's bytes, Open reads
 * bytes as a container, and Table does one after the other.
 */
using Google.FlatBuffers;
using MasterConverter;
using Tarnel.Master.Writing;

namespace Tarnel.Master.Tests;

/// <summary>Small tables made by hand.</summary>
internal static class Rows
{
    /// <summary>
    /// The table is looked up by the container's type name without "Container".
    /// </summary>
    public static byte[] Bytes<T>(params Dictionary<string, object>[] rows) =>
        TableWriter.Write(MasterTables.All[typeof(T).Name.Replace("Container", "")], rows);

    public static T Open<T>(byte[] bytes) where T : IMasterContainer<T>, new() =>
        new T().GetRoot(new ByteBuffer(bytes));

    public static T Table<T>(params Dictionary<string, object>[] rows) where T : IMasterContainer<T>, new() =>
        Open<T>(Bytes<T>(rows));
}
