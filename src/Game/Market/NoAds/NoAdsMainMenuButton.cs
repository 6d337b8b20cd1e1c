namespace Sproutmere;

/// <summary>Offers a game without ads from the menu, once the player has seen that there are ads.</summary>
public sealed class NoAdsMainMenuButton() : MenuButton("icons/no-ads")
{
    private NoAdsManager _noAdsManager;

    protected override bool IsOffered => _noAdsManager.CanShowMainMenuButton();

    public void Construct(NoAdsManager noAdsManager) => _noAdsManager = noAdsManager;

    protected override void Open() => _noAdsManager.HandleMainMenuButtonClick(OnAnswered, null);

    private static void OnAnswered(Result result)
    {
        if (result is { IsFailed: true, IsCancelled: false })
            Toast.Show(result.Message);
    }
}
