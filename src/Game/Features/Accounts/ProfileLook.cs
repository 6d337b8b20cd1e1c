using Pelico.Sdk.Accounts;
using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>By what the player knows the profiles of the platform.</summary>
public static class ProfileLook
{
    private static readonly LocalizationKey[] Names = [carrot_title, tomato_title];
    private static readonly string[] Faces = ["icons/avatar/carrot", "icons/avatar/tomato"];

    public static string FaceOf(string profile) => Faces[IndexOf(profile)];

    public static string NameOf(string profile) => LocalizationService.Get(Names[IndexOf(profile)]);

    private static int IndexOf(string profile) => PlatformAccount.Profiles.ToList().IndexOf(profile);
}
