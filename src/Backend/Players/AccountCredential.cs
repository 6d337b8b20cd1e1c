using Newtonsoft.Json;

namespace PelicoGames.Social.Core;

/// <summary>One way in which the player can sign in, as his account knows it.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class AccountCredential(string accountProviderName, bool isLinked, string? accountID)
{
    [JsonProperty("accountProviderName")] private readonly string _accountProviderName = accountProviderName;
    [JsonProperty("isLinked")] private bool _isLinked = isLinked;
    [JsonProperty("manuallyUnlinked")] private bool _manuallyUnlinked;
    [JsonProperty("accountID")] private string _accountID = accountID ?? "";

    public string AccountProviderName => _accountProviderName;

    public bool IsLinked
    {
        get => _isLinked;
        set => (_isLinked, _manuallyUnlinked) = (value, _manuallyUnlinked && !value);
    }

    /// <summary>The player wants no automatic sign-in with this provider.</summary>
    public bool ManuallyUnlinked
    {
        get => _manuallyUnlinked;
        set => (_manuallyUnlinked, _isLinked) = (value, _isLinked && !value);
    }

    /// <summary>Who the player is at the provider. An empty one changes nothing.</summary>
    public string AccountID
    {
        get => _accountID;
        set => _accountID = string.IsNullOrEmpty(value) ? _accountID : value;
    }

    public override string ToString() =>
        $"AccountCredential: {_accountProviderName}, isLinked: {_isLinked}, manuallyUnlinked: {_manuallyUnlinked}";
}
