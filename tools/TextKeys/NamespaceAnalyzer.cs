using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Sproutmere.TextKeys;

/// <summary>
/// Keeps the head of all files alike. The compiler's own rules of style do the same, but double the time that the game takes to
/// compile; they are left to editors.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class NamespaceAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Fault = new(
        "HEAD001", "The head of a file is unusual", "Begin the file with what it uses, and then name its namespace once, with a semicolon",
        "Layout", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Fault];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxTreeAction(Check);
    }

    private static void Check(SyntaxTreeAnalysisContext context)
    {
        var file = (CompilationUnitSyntax)context.Tree.GetRoot(context.CancellationToken);
        foreach (var space in file.Members.OfType<BaseNamespaceDeclarationSyntax>())
        {
            if (space is NamespaceDeclarationSyntax || space.Usings.Count > 0)
                context.ReportDiagnostic(Diagnostic.Create(Fault, space.Name.GetLocation()));
        }
    }
}
