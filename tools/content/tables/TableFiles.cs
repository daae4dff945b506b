using System.Text;

namespace Tavoro.Content;

/// <summary>The two forms in which a table is shipped.</summary>
static class TableFiles
{
    public const string Folder = "Assets/GameMain/GMResources/DataTables";

    public static string BinaryPath(string table) => $"{Folder}/Bytes/{table}.bytes";

    public static string TextPath(string table) => $"{Folder}/Txt/{table}.txt";

    /// <summary>One record for each row, each behind its length.</summary>
    public static byte[] Binary(SourceTable table)
    {
        using MemoryStream file = new(), record = new();
        using BinaryWriter fileWriter = new(file), recordWriter = new(record);
        foreach (var row in table.Rows)
        {
            record.SetLength(0);
            foreach (var column in table.Shipped) column.Type.Write(recordWriter, column.CellOf(row));
            fileWriter.Write7BitEncodedInt((int)record.Length);
            record.WriteTo(file);
        }
        return file.ToArray();
    }

    /// <summary>A comment line with the names of the columns, then one line for each row.</summary>
    public static byte[] Text(SourceTable table)
    {
        var text = new StringBuilder("#");
        AppendLine(table.Shipped.Select(column => column.Name));
        foreach (var row in table.Rows) AppendLine(table.Shipped.Select(column => column.CellOf(row)));
        return Encoding.UTF8.GetBytes(text.ToString());

        void AppendLine(IEnumerable<string> cells)
        {
            var line = cells.ToList();
            if (table.CommentPosition is { } position) line.Insert(position, "");
            text.Append('\t').AppendJoin('\t', line).Append('\n');
        }
    }
}
