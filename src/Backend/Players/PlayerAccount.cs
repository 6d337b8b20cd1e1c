using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>What the backend knows of the player. Each player's account is kept in a file of its own.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerAccount : ICacheItem
{
    public const string DefaultNickname = "Unnamed";

    private const string Tag = "PlayerAccount";

    [JsonProperty("accountInfo")] private PlayerAccountInfo _accountInfo = new();
    [JsonProperty("credentials")] private AccountCredential[] _credentials = []; // replaced whole, since other threads read it
    [JsonProperty("createdAt")] private string _createdAt = "";

    [AllowNull]
    public string Nickname
    {
        get => _accountInfo.Nickname;
        set => _accountInfo.Nickname = string.IsNullOrEmpty(value) ? DefaultNickname : value;
    }

    public IReadOnlyList<AccountCredential> Credentials => _credentials;

    public int LinkedCredentialsCount => _credentials.Count(credential => credential.IsLinked);

    /// <summary>In local time. Now, as long as nobody has said when.</summary>
    public DateTime CreatedAt
    {
        get => DateTime.TryParse(_createdAt, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment) ? moment : DateTime.Now;
        set => _createdAt = value.ToUniversalTime().ToString("G", CultureInfo.InvariantCulture);
    }

    public bool TryGetAccountCredentials(string accountProviderName, [NotNullWhen(true)] out AccountCredential? accountCredential)
    {
        accountCredential = Array.Find(_credentials, credential => credential.AccountProviderName == accountProviderName);
        return accountCredential != null;
    }

    /// <summary>Adds those of new providers. For the others it takes over whether they are linked, and the id if there is one.</summary>
    public void MergeCredentials(IEnumerable<AccountCredential> mergeableCredentials)
    {
        foreach (var news in mergeableCredentials)
        {
            if (TryGetAccountCredentials(news.AccountProviderName, out var known))
                (known.IsLinked, known.AccountID) = (news.IsLinked, news.AccountID);
            else
                _credentials = [.. _credentials, news];
        }
    }

    /// <summary>Adds what the backend has left out and only this device knows.</summary>
    /// <param name="held">The same player's account until now.</param>
    public void Complete(PlayerAccount? held)
    {
        if (_createdAt == "")
            CreatedAt = held?.CreatedAt ?? DateTime.Now;
        foreach (var old in held?._credentials ?? [])
        {
            if (!TryGetAccountCredentials(old.AccountProviderName, out var credential))
            {
                if (old.ManuallyUnlinked)
                    _credentials = [.. _credentials, old];
                continue;
            }

            if (credential.AccountID == "")
                credential.AccountID = old.AccountID;
            if (old.ManuallyUnlinked && !credential.IsLinked)
                credential.ManuallyUnlinked = true;
        }
    }

    public byte[] SerializeAsset() => Encoding.UTF8.GetBytes(Json.Write(this));

    public bool DeserializeAsset(byte[] bytes)
    {
        Json.ReadInto(this, Encoding.UTF8.GetString(bytes));
        if (_accountInfo != null && _credentials != null && !_credentials.Contains(null))
            return true;

        SocialLogger.LogWarning(Tag, "A stored account lacks its parts.");
        return false;
    }

    public void UnloadAsset()
    {
        _accountInfo = new();
        _credentials = [];
    }

    public override string ToString() => $"Nickname: {Nickname}, Created: {CreatedAt:s} Linked Accounts: {LinkedCredentialsCount}";
}

/// <summary>What other players may see.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerAccountInfo
{
    [JsonProperty("nickname")] public string Nickname { get; set; } = PlayerAccount.DefaultNickname;
}
