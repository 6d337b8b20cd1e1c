using System.Linq;
using System.Security;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using TobHelper;

namespace Sproutmere.TextKeys;

/// <summary>
/// Makes the enumeration <c>LocalizationKey</c> from the table of texts while the game is built. A new line in the table is a
/// new key at once, a key that is gone no longer compiles, and the editor shows each key's English text.
/// </summary>
[Generator]
public sealed class TextKeyGenerator : IIncrementalGenerator
{
    private const int English = 2; // column

    private static readonly DiagnosticDescriptor Fault =
        new("TEXT001", "Fault in the table of texts", "{0}", "Texts", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var tables = context.AdditionalTextsProvider.Where(file => file.Path.EndsWith("localizations.csv"));
        context.RegisterSourceOutput(tables, WriteKeys);
    }

    private static void WriteKeys(SourceProductionContext context, AdditionalText table)
    {
        var text = table.GetText(context.CancellationToken);
        var rows = LocalizationParser.Parse($"{text}");
        var columns = rows[0];
        var code = new StringBuilder("namespace TobHelper;\n\n/// <summary>The texts of the game.</summary>\n")
            .Append("public enum LocalizationKey\n{\n");
        for (var id = 0; id < rows.Count - 1; id++)
        {
            var row = rows[id + 1];
            if (FaultIn(row, id, columns) is { } fault)
            {
                var line = text.Lines[id + 1];
                var place = Location.Create(table.Path, line.Span, text.Lines.GetLinePositionSpan(line.Span));
                context.ReportDiagnostic(Diagnostic.Create(Fault, place, fault));
                continue;
            }

            var notes = columns.Zip(row, (column, cell) =>
                column.StartsWith("#") && cell != "" ? $"{column.Substring(1)}: {cell}. " : "");
            code.Append($"    /// <summary>{SecurityElement.Escape(row[English])}</summary>\n");
            code.Append($"    /// <remarks>{SecurityElement.Escape(string.Concat(notes))}</remarks>\n");
            code.Append($"    {row[0]} = {id},\n");
        }

        context.AddSource("LocalizationKey.g.cs", SourceText.From($"{code}}}\n", Encoding.UTF8));
    }

    private static string FaultIn(string[] row, int id, string[] columns)
    {
        if (row.Length != columns.Length)
            return $"'{row[0]}' has {row.Length} cells in place of {columns.Length}.";
        if (!SyntaxFacts.IsValidIdentifier(row[0]) || SyntaxFacts.GetKeywordKind(row[0]) != SyntaxKind.None)
            return $"'{row[0]}' can't be the name of a key.";
        return row[1] == $"{id}" ? null : $"'{row[0]}' has the id {row[1]} but stands in the place of {id}.";
    }
}
