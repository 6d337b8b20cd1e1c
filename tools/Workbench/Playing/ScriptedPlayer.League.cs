using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>In a match of the league: takes what merges, plants where water comes, and merges the rest.</summary>
partial class ScriptedPlayer
{
    private const float SecondsToLook = 0.2f;

    /// <summary>Goes from the menu into a match, as the page of the league does.</summary>
    public void StartMatch()
    {
        Report.mode = GameMode.PvP;
        var league = _game.Service<PvPManager>();
        _game.Do(league.StartMatchmaking);
        _game.Do(league.StartMatch);
        WaitForOffer();
    }

    private void TakeTurn(PvPMatchController match)
    {
        if (_style == PlayStyle.Idle)
        {
            Wait(SecondsToLook);
            return;
        }

        if (match.Phase == PvPMatchPhase.Draft && Loop.Scene.Find<PvPItemSelectionView>() is { Shown: true } offer)
            PlaceCard(match.SlotsManagers[0], offer);
        else if (match.Phase == PvPMatchPhase.Merge)
            MergePlants();
        else if (match.Phase == PvPMatchPhase.Comeback && Loop.Scene.Find<PvPComebackPerkPopup>() is { Shown: true, IsSelected: false } popup)
            Click(popup.Object.FindAll<PerkSelectionElement>().First(card => card.IsActive));
        Wait(SecondsToLook);
    }

    private void PlaceCard(SlotsManager board, PvPItemSelectionView offer)
    {
        var cards = offer.Views.Where(card => !card.IsHidden).ToArray();
        if (cards.Length == 0)
            return;

        var card = IsCareless ? _random.Pick(cards)
            : cards.FirstOrDefault(card => Merges && board.Plants.Any(plant => plant.CanMerge(card.Settings)))
            ?? cards.FirstOrDefault(card => card.Settings.type == PlaceableType.Sprinkler && board.Plants.Count > 2) ?? cards[0];
        Slot slot = card.Settings.type == PlaceableType.Sprinkler ? board.GetSprinklerSlot(0) : ChooseSlot(card.Settings);
        if (slot != null)
            Drag(card, slot);
    }
}
