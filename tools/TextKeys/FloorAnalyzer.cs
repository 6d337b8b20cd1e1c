using System;
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Sproutmere.TextKeys;

/// <summary>
/// Keeps the floors of the game: what stands in a folder may use its own floor and those below it, never one above.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FloorAnalyzer : DiagnosticAnalyzer
{
    // From the ground up. The longest name that a path begins with counts; folders on one line share a floor.
    private static readonly string[][] Floors =
    [
        ["Core"],
        ["Almanac"],
        ["Progress", "Market", "Reports"],
        ["Battle/Field"],
        ["Battle/Specials"],
        ["Battle/Board"],
        ["Battle"],
        ["Battle/Perks", "Battle/Tools"],
        ["Battle/Campaign"],
        ["Modes"],
        ["Program"],
    ];

    private static readonly (int Height, string Folder)[] LongestFirst =
        [.. Floors.SelectMany((folders, height) => folders.Select(folder => (height, folder + "/"))).OrderByDescending(floor => floor.Item2.Length)];

    private static readonly DiagnosticDescriptor Fault = new(
        "FLOOR001", "A folder uses one above it", "{0} stands below {1}, so it can't use '{2}'", "Layout",
        DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Fault];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.IdentifierName, SyntaxKind.GenericName);
    }

    private static void Check(SyntaxNodeAnalysisContext context)
    {
        if (FloorOf(context.Node.SyntaxTree) is not { } user)
            return;

        var symbol = context.SemanticModel.GetSymbolInfo(context.Node, context.CancellationToken).Symbol?.OriginalDefinition;
        if (symbol is null or INamespaceSymbol or ILocalSymbol or IParameterSymbol || symbol.DeclaringSyntaxReferences.IsEmpty)
            return;

        // What is declared in parts belongs to the lowest of them.
        var used = symbol.DeclaringSyntaxReferences.Select(part => FloorOf(part.SyntaxTree)).OrderBy(floor => floor?.Height ?? -1).First();
        if (used?.Height > user.Height)
            context.ReportDiagnostic(Diagnostic.Create(Fault, context.Node.GetLocation(), user.Folder, used.Value.Folder, symbol.Name));
    }

    private static (int Height, string Folder)? FloorOf(SyntaxTree file)
    {
        const string Root = "/src/Game/";
        var path = file.FilePath.Replace('\\', '/');
        var start = path.LastIndexOf(Root, StringComparison.Ordinal);
        if (start < 0)
            return null;

        path = path.Substring(start + Root.Length);
        foreach (var floor in LongestFirst)
        {
            if (path.StartsWith(floor.Folder, StringComparison.Ordinal))
                return floor;
        }

        return null;
    }
}
