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
    // From the ground up. The longest name that a path begins with counts; folders on one line share a floor. The folders of a
    // floor that ends with "*" are islands: none of them uses another.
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
        ["Lessons"],
        ["Battle/Campaign"],
        ["Modes/Shared"],
        ["Modes/*"],
        ["Modes/Page"],
        ["Features"],
        ["Program"],
    ];

    private static readonly (int Height, string Folder)[] LongestFirst =
    [
        .. from floor in Floors.Select((folders, height) => (folders, height))
           from folder in floor.folders
           let path = folder.TrimEnd('*').TrimEnd('/') + "/"
           orderby path.Length descending
           select (floor.height, path),
    ];

    private static readonly DiagnosticDescriptor Fault = new(
        "FLOOR001", "A folder uses one above or beside it", "{0} can't use '{2}', which stands in {1}", "Layout",
        DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Fault];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            var highest = FindHighest(start.Compilation);
            start.RegisterSemanticModelAction(file => Check(file, highest));
        });
    }

    private static void Check(SemanticModelAnalysisContext context, Dictionary<string, int> highest)
    {
        var file = context.SemanticModel.SyntaxTree;
        if (FloorOf(file) is not { } user)
            return;

        foreach (var name in file.GetRoot(context.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
        {
            // Asking the compiler what a name means takes long, so only those are asked for that may stand above.
            if (!highest.TryGetValue(name.Identifier.ValueText, out var height) || height < user.Height + (HasIslands(user.Height) ? 0 : 1))
                continue;

            var symbol = context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol?.OriginalDefinition;
            if (symbol is null or INamespaceSymbol or ILocalSymbol or IParameterSymbol || symbol.DeclaringSyntaxReferences.IsEmpty)
                continue;

            // What is declared in parts belongs to the lowest of them.
            var used = symbol.DeclaringSyntaxReferences.Select(part => FloorOf(part.SyntaxTree)).OrderBy(floor => floor?.Height ?? -1).First();
            if (used is { } other && (other.Height > user.Height || other.Height == user.Height && HasIslands(user.Height) && other.Folder != user.Folder))
                context.ReportDiagnostic(Diagnostic.Create(Fault, name.GetLocation(), user.Folder, other.Folder, symbol.Name));
        }
    }

    /// <summary>
    /// The highest floor on which a name is declared. Types are enough, and what can be used without naming a type of that floor:
    /// members of classes in parts, and extensions.
    /// </summary>
    private static Dictionary<string, int> FindHighest(Compilation compilation)
    {
        var highest = new Dictionary<string, int>();
        foreach (var file in compilation.SyntaxTrees)
        {
            if (FloorOf(file) is { } floor)
                Add(((CompilationUnitSyntax)file.GetRoot()).Members, floor.Height);
        }

        return highest;

        void Add(SyntaxList<MemberDeclarationSyntax> members, int height)
        {
            foreach (var member in members)
            {
                foreach (var name in NamesOf(member))
                    highest[name] = highest.TryGetValue(name, out var other) ? Math.Max(other, height) : height;
                if (member is BaseNamespaceDeclarationSyntax space)
                    Add(space.Members, height);
                else if (member is TypeDeclarationSyntax type)
                    Add(type.Members, height);
            }
        }
    }

    private static IEnumerable<string> NamesOf(MemberDeclarationSyntax member) => member switch
    {
        BaseTypeDeclarationSyntax type => [type.Identifier.ValueText],
        DelegateDeclarationSyntax type => [type.Identifier.ValueText],
        _ when !IsUsedWithoutItsType(member) => [],
        MethodDeclarationSyntax method => [method.Identifier.ValueText],
        PropertyDeclarationSyntax property => [property.Identifier.ValueText],
        BaseFieldDeclarationSyntax field => field.Declaration.Variables.Select(variable => variable.Identifier.ValueText),
        _ => [],
    };

    private static bool IsUsedWithoutItsType(MemberDeclarationSyntax member) =>
        member.Parent is TypeDeclarationSyntax type
            && (type.Modifiers.Any(SyntaxKind.PartialKeyword) || type.Identifier.ValueText == "") // a block of extensions has no name
        || member is MethodDeclarationSyntax method
            && method.ParameterList.Parameters.FirstOrDefault()?.Modifiers.Any(SyntaxKind.ThisKeyword) == true;

    private static bool HasIslands(int height) => Floors[height][0].EndsWith("*", StringComparison.Ordinal);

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
                return HasIslands(floor.Height) ? (floor.Height, path.Substring(0, path.IndexOf('/', floor.Folder.Length) + 1)) : floor;
        }

        return null;
    }
}
