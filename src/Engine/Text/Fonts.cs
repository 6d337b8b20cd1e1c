using System.Collections.Concurrent;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>
/// Finds a face for every character: the game's own for Latin, Greek and Cyrillic letters, the system's for the rest.
/// Chinese, Japanese and Korean share characters but not their shapes, so the language decides which font comes first.
/// </summary>
public static class Fonts
{
    // Scale and thickening make a system's face look as large and as heavy as our own beside it.
    private static readonly Script[] Scripts =
    [
        new("ar", 'ع', "Noto Kufi Arabic", "Noto Sans Arabic", "Segoe UI", "Geeza Pro") { IsJoined = true },
        new("hi", 'क', "Noto Sans Devanagari", "Nirmala UI", "Kohinoor Devanagari") { Thickening = -0.01f, IsJoined = true },
        new("th", 'ก', "Noto Sans Thai", "Leelawadee UI", "Thonburi") { Thickening = 0.01f },
        new("ja", 'あ', "Noto Sans CJK JP", "Noto Sans JP", "Yu Gothic UI", "Hiragino Sans") { Scale = 0.95f, Thickening = -0.025f },
        new("ko", '한', "Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo") { Scale = 0.95f, Thickening = -0.01f },
        new("zh", '这', "Noto Sans CJK SC", "Noto Sans SC", "Microsoft YaHei UI", "PingFang SC") { Scale = 0.95f, Thickening = -0.025f },
        new("zh_HK", '這', "Noto Sans CJK HK", "Noto Sans HK", "Microsoft JhengHei UI", "PingFang HK") { Scale = 0.95f, Thickening = -0.025f },
    ];

    private static readonly ConcurrentDictionary<(string, int), Face> Found = new();

    internal static readonly Face Main = LoadMain();

    /// <summary>The language of all texts that name none of their own.</summary>
    public static string Language { get; set; } = "en";

    public static bool IsReadFromRight(string language) => language == "ar";

    /// <summary>Whether this computer has letters for the language.</summary>
    public static bool CanShow(string language) =>
        Scripts.FirstOrDefault(script => script.Language == language) is not { } script || script.Face != null;

    internal static Face For(int character, string language)
    {
        if (Main.Has(character))
            return Main;
        return Found.TryGetValue((language, character), out var face) ? face : Found.GetOrAdd((language, character), Find);
    }

    private static Face Find((string Language, int Character) wanted)
    {
        foreach (var script in Scripts.OrderByDescending(script => script.Language == wanted.Language))
        {
            if (script.Face?.Has(wanted.Character) == true)
                return script.Face;
        }

        var other = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [wanted.Language], wanted.Character);
        return other == null ? Main : new(other);
    }

    private static Face LoadMain()
    {
        using var file = typeof(Fonts).Assembly.GetManifestResourceStream("OpenSans-ExtraBold.ttf");
        return new(SKTypeface.FromStream(file));
    }

    private sealed class Script
    {
        private readonly char _sample;
        private readonly string[] _families;
        private readonly Lazy<Face?> _face;

        public Script(string language, char sample, params string[] families)
        {
            Language = language;
            _sample = sample;
            _families = families;
            _face = new(Load);
        }

        public string Language { get; }
        public float Scale { get; init; } = 1;
        public float Thickening { get; init; }
        public bool IsJoined { get; init; }

        /// <summary>Null when this computer has none.</summary>
        public Face? Face => _face.Value;

        private Face? Load()
        {
            var manager = SKFontManager.Default;
            return _families.Select(family => FaceOf(manager.MatchFamily(family, Face.Heavy))).FirstOrDefault(face => face?.Has(_sample) == true)
                ?? FaceOf(manager.MatchCharacter(null, Face.Heavy, [Language.Replace('_', '-')], _sample));
        }

        private Face? FaceOf(SKTypeface? typeface) =>
            typeface == null ? null : new(typeface) { Scale = Scale, Thickening = Thickening, IsJoined = IsJoined };
    }
}
