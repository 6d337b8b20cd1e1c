using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Gives the player a perk after a lost round. There is no way past it: who doesn't choose in time gets one by chance.</summary>
public sealed class PvPComebackPerkPopup : IPopup, ISceneService
{
    private const int CardCount = 3;
    private const float SecondsBetweenCards = 0.08f;

    private readonly PerkSelectionElement[] _cards = [.. Enumerable.Range(0, CardCount).Select(_ => Ui.PerkCard())];
    private PerkSceneManager _perkSceneManager;
    private PerkData _selected;

    public bool IsSelected => _selected != null;

    public static SceneObject Template() => Ui.Overlay<PvPComebackPerkPopup>(popup =>
    [
        Ui.Area().Also(new Veil { Color = Color.Parse("#2A1230D0") }),
        Ui.Rays(1900, Color.Parse("#7A9CFF").WithAlpha(0.3f)).CentreAt(540, 1050),
        Ui.Ribbon(Ui.Label(comeback_title, 68), "blue", width: 800).CentreAt(540, 450),
        Ui.Label(comeback_info, new TextStyle { Size = 42, Wrap = true }).Width(760).CentreAt(540, 618),
        Ui.Row(30, [.. popup._cards.Select(card => card.Object)]).CentreAt(540, 1060).Also(new TimeToSee()),
        PvPDraftTimeView.Template().CentreAt(540, 1470),
    ]);

    public void Construct(PerkSceneManager perkSceneManager) => _perkSceneManager = perkSceneManager;

    /// <returns>False if there is no perk that would be of use.</returns>
    public bool TryOffer()
    {
        _selected = null;
        var perks = _perkSceneManager.GetEligiblePerks(CardCount);
        foreach (var card in _cards)
            card.Object.Active = false;
        foreach (var (index, (card, perk)) in _cards.Zip(perks).Index())
            card.Init(perk, index * SecondsBetweenCards);
        if (perks.Count > 0)
            Show();
        return perks.Count > 0;
    }

    /// <summary>Does nothing if the player has chosen already.</summary>
    public void SelectRandomPerk() => Select(Loop.Random.Pick(_cards.Where(card => card.Object.Active).ToArray()));

    protected override void OnInit()
    {
        foreach (var card in _cards)
            card.Clicked += () => Select(card);
    }

    protected override void OnHide() => _perkSceneManager.ApplyPerk(_selected);

    private void Select(PerkSelectionElement chosen)
    {
        if (IsSelected)
            return;

        _selected = chosen.AssignedPerkData;
        var leaving = this.Sequence().Append(chosen.AnimateSelection());
        foreach (var card in _cards.Where(card => card.Object.Active))
        {
            card.SetInteractable(false);
            leaving.Append(card.AnimateLeaving());
        }

        leaving.Then(Hide);
    }
}
