using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// In a match without breaks. Between two merges a sensible player brings water to his plants first and then buys what does most; a
/// careless one buys whatever he can pay.
/// </summary>
partial class ScriptedPlayer
{
    private const int FreeWateredSlots = 3; // with fewer, it is time for a longer pipe
    private const float SecondsPerThought = 0.5f;

    private IEnumerable<PlantSlot> FreeSlots =>
        Stage.SlotsManagers.SelectMany(board => board.GetPlantSlots()).Where(slot => !slot.IsOccupied() && !slot.IsBlocked());

    private void TakeTurn(EndlessMatchController match)
    {
        Report.wavesCleared = match.EndlessWaveIndex;
        if (!match.IsFighting)
        {
            Draft();
            return;
        }

        MergePlants();
        if (!IsOver && !TryBuy())
            Wait(SecondsPerThought);
    }

    private void Draft()
    {
        Wait(SecondsPerPerk / 2);
        var cards = Loop.Scene.Find<EndlessDraftController>().Views.Where(view => view.CanBePicked).ToArray();
        if (cards.Length > 0)
            Click(IsCareless ? _random.Pick(cards) : cards.MaxBy(card => _game.Service<DeckManager>().GetStrength(card.Settings)));
    }

    private bool TryBuy()
    {
        var cards = Loop.Scene.Find<EndlessDeckController>().Views.Where(card => card.Settings != null).ToArray();
        if (IsCareless)
            return cards.Where(card => card.CanBeSelected && HasUse(card)).ToArray() is { Length: > 0 } useful && TryBuy(_random.Pick(useful));

        var wantsWater = FreeSlots.Count(slot => slot.SlotsManager.HasWater(slot.Ring)) < FreeWateredSlots;
        var wanted = cards.Where(card => ChooseSlot(card.Settings) != null)
            .OrderByDescending(card => wantsWater == (card.Settings.type == PlaceableType.Sprinkler))
            .ThenByDescending(card => _game.Service<DeckManager>().GetStrength(card.Settings)).FirstOrDefault();
        return wanted is { CanBeSelected: true } && TryBuy(wanted);
    }

    // There may be no room left, or none with water.
    private bool HasUse(EndlessDeckItem card) =>
        ChooseSlot(card.Settings) is { } slot && (slot is not PlantSlot plot || plot.SlotsManager.HasWater(plot.Ring));

    private bool TryBuy(EndlessDeckItem card)
    {
        if (ChooseSlot(card.Settings) is not { } slot)
            return false;

        Drag(card, slot);
        return true;
    }
}
