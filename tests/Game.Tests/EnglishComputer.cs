using System.Globalization;
using System.Runtime.CompilerServices;

namespace Sproutmere.Tests;

/// <summary>The game starts in the language of the computer; tests read English on every one.</summary>
internal static class EnglishComputer
{
    [ModuleInitializer]
    internal static void SetUp() =>
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo("en");
}
