namespace Sproutmere;

/// <summary>A farm was played with a newer version of the game. This one would lose what is new in it.</summary>
internal sealed class NewerFarmException(Version version) : IOException($"The farm was played with version {version} of the game.")
{
    public static void ThrowIfNewer(Data farm)
    {
        if (Version.TryParse(farm?.lastVersion, out var version) && version > Version.Parse(AppVersion.Running.Text))
            throw new NewerFarmException(version);
    }
}
