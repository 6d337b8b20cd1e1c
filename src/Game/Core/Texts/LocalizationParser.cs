using System;
using System.Collections.Generic;

namespace TobHelper;

/// <summary>
/// Reads the table of texts. Commas separate cells and line breaks separate rows, unless they stand between double quotes.
/// The quotes around a whole cell are dropped; all others belong to the text.
/// </summary>
public static class LocalizationParser
{
    private static readonly char[] Marks = [',', '\n', '\r', '"'];

    /// <param name="isWanted">The cells of other columns are null.</param>
    public static List<string[]> Parse(string content, Predicate<int> isWanted = null)
    {
        var rows = new List<string[]>();
        var row = new List<string>();
        var start = 0;
        var quoted = false;
        for (var i = 0; i <= content.Length; i++)
        {
            i = content.IndexOfAny(Marks, i) is >= 0 and var next ? next : content.Length;
            var mark = i < content.Length ? content[i] : '\n';
            if (mark == '"')
                quoted = !quoted;
            if (mark == '"' || quoted && i < content.Length)
                continue;

            row.Add(isWanted == null || isWanted(row.Count) ? CellAt(content, start, i) : null);
            start = i + 1;
            if (mark == ',')
                continue;

            if (row.Count > 1 || row[0] != "")
                rows.Add(row.ToArray());
            row.Clear();
        }

        return rows;
    }

    private static string CellAt(string content, int start, int end) =>
        end - start > 1 && content[start] == '"' && content[end - 1] == '"'
            ? content.Substring(start + 1, end - start - 2)
            : content.Substring(start, end - start);
}
