using Pelico.Sdk.Configuration;

namespace PelicoGames.PelicoNest;

/// <summary>Knows what the player has agreed to.</summary>
public sealed class PrivacyService
{
    private IConfigHandle<PrivacyConfig>? _answers; // kept, or nobody would hear of new ones

    public event Action<ConsentKind, ConsentStatus>? ConsentStatusChanged;

    public ConsentStatus GetConsentStatus(ConsentKind kind)
    {
        ConsentAnswer? answer = _answers?.Config?.Answers.TryGetValue(kind, out var known) == true ? known : null;
        return answer switch
        {
            null => ConsentStatus.NotDetermined,
            ConsentAnswer.DoesNotApply => ConsentStatus.Granted,
            _ => (ConsentStatus)answer,
        };
    }

    internal void Initialize()
    {
        _answers = Config.GetHandle<PrivacyConfig>();
        _answers.UpdateAvailable += TakeNewAnswers;
    }

    private void TakeNewAnswers()
    {
        var before = Enum.GetValues<ConsentKind>().ToDictionary(kind => kind, GetConsentStatus);
        _answers!.UpdateConfig();
        foreach (var (kind, old) in before)
        {
            if (GetConsentStatus(kind) is var status && status != old)
                ConsentStatusChanged?.Invoke(kind, status);
        }
    }
}

public enum ConsentKind
{
    TermsAndConditions = 0,
    Tracking = 1,
    AboveRequiredAge = 2,
    AdsTailoring = 3,
}

public enum ConsentStatus
{
    NotDetermined = 0,
    Denied = 1,
    Restricted = 2,
    Granted = 3,
}
