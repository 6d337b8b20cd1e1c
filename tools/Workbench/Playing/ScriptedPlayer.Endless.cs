using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// In a match without breaks. A sensible player brings water to his plants first, merges them, and buys what does most; a careless
/// one puts whatever he can pay anywhere.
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

        if (!_isCareless)
            MergePlants();
        if (!IsOver && !TryBuy())
            Wait(SecondsPerThought);
    }

    private void Draft()
    {
        Wait(SecondsPerPerk / 2);
        var cards = Loop.Scene.Find<EndlessDraftController>().Views.Where(view => view.CanBePicked).ToArray();
        if (cards.Length > 0)
            Click(_isCareless ? _random.Pick(cards) : cards.MaxBy(card => _game.Service<DeckManager>().GetStrength(card.Settings)));
    }

    private bool TryBuy()
    {
        var cards = Loop.Scene.Find<EndlessDeckController>().Views.Where(card => card.Settings != null).ToArray();
        if (_isCareless)
            return cards.Where(card => card.CanBeSelected).ToArray() is { Length: > 0 } payable && TryBuy(_random.Pick(payable));

        var wantsWater = FreeSlots.Count(slot => slot.SlotsManager.HasWater(slot.Ring)) < FreeWateredSlots;
        var wanted = cards.Where(card => ChooseSlot(card.Settings) != null)
            .OrderByDescending(card => wantsWater == (card.Settings.type == PlaceableType.Sprinkler))
            .ThenByDescending(card => _game.Service<DeckManager>().GetStrength(card.Settings)).FirstOrDefault();
        return wanted is { CanBeSelected: true } && TryBuy(wanted);
    }

    private bool TryBuy(EndlessDeckItem card)
    {
        if (ChooseSlot(card.Settings) is not { } slot)
            return false;

        Drag(card, slot);
        return true;
    }
}
