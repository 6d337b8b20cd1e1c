namespace TobTutorial;

/// <summary>In the first stage, a hand shows an idle player what the coins are enough for, and where it would do most.</summary>
public sealed class EndlessPlacementHint : Component
{
    private EndlessManager _manager;
    private EndlessMatchController _match;
    private EndlessDeckController _deck;
    private EndlessModeSettings _settings;
    private TutorialPanel _panel;
    private BattleField _field;
    private DragDropController _playersHand;
    private double _lastInputTime;
    private bool _isHintShowing;

    public void Construct(
        EndlessManager manager, EndlessMatchController match, EndlessDeckController deck, EndlessModeSettings settings, TutorialPanel panel,
        BattleField field, DragDropController playersHand) =>
        (_manager, _match, _deck, _settings, _panel, _field, _playersHand) = (manager, match, deck, settings, panel, field, playersHand);

    protected override void OnUpdate()
    {
        if (_manager.ActiveStageIndex > 0)
            return;

        if (Loop.Input.IsHeld || !_playersHand.CanPickPath || _panel.IsTaken || _field.IsPaused || !_match.IsFighting || !_match.IsRunning
            || FindTarget() is not var (card, slot))
            Rest();
        else if (!_isHintShowing && Loop.Time.Seconds - _lastInputTime > _settings.HintTimer)
        {
            _isHintShowing = true;
            _panel.Hand.Drag(card, slot);
        }
    }

    private void Rest()
    {
        _lastInputTime = Loop.Time.Seconds;
        if (!_isHintShowing)
            return;

        _isHintShowing = false;
        _panel.Hand.Hide();
    }

    // Water comes first, because nothing grows without it.
    private (EndlessDeckItem Card, Slot Slot)? FindTarget()
    {
        var cards = _deck.Views.Where(card => card.CanBeSelected).ToArray();
        var sprinkler = Array.Find(cards, card => card.Settings.type == PlaceableType.Sprinkler);
        var hero = Array.Find(cards, card => card.Settings.type == PlaceableType.Plant);
        foreach (var board in _match.SlotsManagers)
        {
            if (!board.HasWater(RingType.Inner))
            {
                if (sprinkler != null)
                    return (sprinkler, board.GetSprinklerSlot(0));
                continue;
            }

            var slots = board.GetPlantSlots();
            if (hero != null && (slots.FirstOrDefault(slot => !slot.IsOccupied() && !slot.IsBlocked() && board.HasWater(slot.Ring))
                ?? slots.FirstOrDefault(slot => slot.CanPlaceSettings(hero.Settings))) is { } free)
                return (hero, free);
        }

        return null;
    }
}
