using System.Reflection;

namespace Sproutmere;

/// <summary>
/// The content check of the whole game. It finds its parts by itself: settings have a static <c>Read</c>, and whoever knows more
/// about them than their types and limits say has a static method that returns faults and needs nothing for it.
/// </summary>
public static class GameContent
{
    private const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IReadOnlyCollection<ContentFault> Check()
    {
        var types = typeof(GameContent).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters).ToList();
        return ContentCheck.Run(
        [
            ArtCheck.FindFaults,
            Cast.Check,
            EffectLibrary.Check,
            SoundLibrary.Check,
            .. from type in types
                where Find(type, "Read")?.ReturnType == type
                select (Func<IEnumerable<ContentFault>>)(() => ReadSettings(type)),
            .. from type in types
                from check in type.GetMethods(Own)
                where check.ReturnType == typeof(IEnumerable<ContentFault>) && check.GetParameters().Length == 0
                select check.CreateDelegate<Func<IEnumerable<ContentFault>>>(),
            ContentCheck.FindUnreadData,
        ]);
    }

    /// <summary>What only a running game knows: whether each mode has all that it needs, and each mission somebody who counts for it.</summary>
    public static IEnumerable<ContentFault> Check(GameModeManager modes, MissionTrackers missions)
    {
        const string file = "data/modes.json";
        var cards = modes.GetGameModes().Select(card => card.GameMode).ToList();
        return
        [
            .. from feature in new FeatureUnlockRepository().Features
                where feature.unlockAtLevel == null && modes.GetByFeature(feature.feature) == null
                select new ContentFault("data/features.csv", $"{feature.feature}, unlockAtLevel", "It needs a level. Only side modes have theirs in modes.json."),
            .. from feature in new FeatureUnlockRepository().Features
                where feature.unlockAtLevel != null && modes.GetByFeature(feature.feature) is { IsBattle: true }
                select new ContentFault("data/features.csv", $"{feature.feature}, unlockAtLevel", "Leave it out: the level of a side mode stands in modes.json."),
            .. from card in cards
                where modes.Get(card) == null
                select new ContentFault(file, $"{card}", $"No service is this mode: {nameof(ProjectInstaller)} lacks a line."),
            .. from module in modes.Modules
                where module.IsBattle && !cards.Contains(module.Mode)
                select new ContentFault(file, $"{module.Mode}", "The mode has no card in GameModes."),
            .. from module in modes.Modules
                where module.IsBattle && module.Settings == SideModeSettings.UNDEFINED
                select new ContentFault(file, $"{module.Mode}", "The mode has no Rules, so it never opens."),
            .. from module in modes.Modules
                from scene in (Scenes?[])[module.Scene, module.MenuScene]
                where scene != null && SceneList.Find(scene.Value) == null
                select new ContentFault(file, $"{module.Mode}", $"{nameof(SceneList)} lacks a line for {scene}."),
            .. from mission in MissionsRepository.Read().Resources
                where !missions.Counted.Contains(mission.type)
                select new ContentFault("data/missions.csv", $"{mission.type}", $"Nobody can complete it: {nameof(MissionTrackers)} lacks a line."),
        ];
    }

    private static MethodInfo Find(Type type, string name) => type.GetMethod(name, Own, []);

    // Reading reports what is wrong.
    private static ContentFault[] ReadSettings(Type settings)
    {
        Find(settings, "Read").Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        return [];
    }
}
