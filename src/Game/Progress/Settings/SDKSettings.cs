using System.Xml;
using System.Xml.Linq;

namespace TobHelper;

/// <summary>What the publisher decides about the whole game.</summary>
public sealed record SDKSettings
{
    /// <summary>A web address, or a page in the folder of the content. {0} stands for the player's language.</summary>
    public string UrlPrivacyPolicy { get; init; } = "texts/privacy/{0}.html";

    /// <summary>Whether there is also a way to the shop beside the map.</summary>
    public bool Shop { get; init; }

    /// <summary>Whether scenes may offer something doubled for an ad.</summary>
    public bool RewardedOffers { get; init; } = true;

    public static SDKSettings Read() => Settings.Read<SDKSettings>("sdk");

    public static IEnumerable<ContentFault> FindFaults() =>
        from language in Enum.GetValues<LocalizationLanguage>()
        let page = Read().UrlPrivacyPolicy.Replace("{0}", $"{language}")
        where !Uri.IsWellFormedUriString(page, UriKind.Absolute)
        let fault = FindFault(Path.Combine(AppFolders.Content, page))
        where fault != null
        select new ContentFault(page, "", fault);

    private static string FindFault(string page)
    {
        if (!File.Exists(page))
            return "This page is missing. The settings of the game lead to it.";

        try
        {
            var missing = XDocument.Load(page).Descendants().Attributes("href").Select(link => link.Value)
                .FirstOrDefault(link => !link.Contains(':') && !File.Exists(Path.Combine(Path.GetDirectoryName(page), link)));
            return missing == null ? null : $"It leads to '{missing}', which is missing.";
        }
        catch (XmlException exception)
        {
            return $"Browsers would guess what is meant: {exception.Message}";
        }
    }
}
