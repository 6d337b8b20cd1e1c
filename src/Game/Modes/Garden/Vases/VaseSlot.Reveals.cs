using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>What takes its time. Until it is over, the vase answers to nothing.</summary>
partial class VaseSlot
{
    private const float AppearSeconds = 0.24f;
    private const float ColourSeconds = 0.32f;
    private const float HopSeconds = 2;
    private const float SecondsToNewPot = 0.55f;

    private bool IsLockShown => !_vases.IsActive(VaseIndex) || _vases.ShouldPlayUnlockReveal(VaseIndex);

    /// <summary>Pops up when the garden opens. A lock that may open now does so before the player's eyes.</summary>
    public async Task Appear()
    {
        if (_vases.IsActive(VaseIndex))
            AudioManager.Instance?.PlaySound(AudioType.PotPlanted);
        _figure.Active = _rarityTag.Object.Active = true;
        Grow(_rarityTag.Transform, AppearSeconds);
        Pot.Saturation = IsLockShown ? 0 : 1;
        await Grow(_figure.Transform, AppearSeconds).Task;
        if (IsLockShown)
            _lock.Reveal();
        _signs.FadeTo(1, AppearSeconds);
        if (_vases.ShouldPlayUnlockReveal(VaseIndex))
            await PlayUnlockReveal();
        _isBusy = false;
    }

    private void Unlock()
    {
        if (_isBusy)
            return;

        if (_vases.TryUnlockWithGem(VaseIndex, out var blockedReason))
            PlayUnlockReveal().Forget();
        else if (blockedReason != "")
            Toast.Show(blockedReason);
    }

    private async Task PlayUnlockReveal()
    {
        _isBusy = true;
        _unlockPlace.Active = _levelPill.Active = false;
        await _lock.PlayUnlock();
        await this.Animate(0, 1, ColourSeconds, saturation => Pot.Saturation = saturation).Task;
        Pot.Hop();
        await this.Seconds(HopSeconds);
        Pot.Rest();
        _vases.MarkUnlockRevealShown(VaseIndex);
        _isBusy = false;
    }

    /// <summary>Plants a seed, which flies in from the popup.</summary>
    public void PlantFrom(Vector2 screenPoint) => ReceiveSeed(screenPoint).Forget();

    private async Task ReceiveSeed(Vector2 seedPoint)
    {
        // Paid before it flies: whoever is quick can't send the same seeds to two vases.
        if (!_plants.TryPlant(VaseIndex))
        {
            Toast.Show(LocalizationService.Get(planting_failed));
            return;
        }

        (_isBusy, _state) = (true, VaseState.Undefined);
        _prompt.Hide();
        await Seedling.Fly(Scene, seedPoint, SoilPoint);
        _isBusy = false;
        ShowPlant();
        Pot.Plant.Appear();
    }

    private async Task Harvest()
    {
        _isBusy = true;
        CollectButton.Interactable = false;
        AudioManager.Instance?.PlaySound(AudioType.ResourceCollect);
        _signalBus.Fire(new HarvestCollectedSignal());

        // The plant goes from the saved game together with the claim, so that nobody gets its cards twice.
        var claim = _rewards.ClaimWithPopup(
            _plants.CreateCompletedPlantReward(VaseIndex), ResourceInfo.Source(ResourceFrom.Zengarden, $"{VaseIndex}"));
        _plants.ClearCompletedPlant(VaseIndex);
        await claim;
        await _newHeroes.ShowAll();

        _reward.Hide();
        _harvestText.Object.Active = _collectPlace.Active = false;
        Pot.Leave();
        _confetti.Play();
        await this.Seconds(SecondsToNewPot);
        await Pot.DropIn();
        AudioManager.Instance?.PlaySound(AudioType.PotPlanted);
        CollectButton.Interactable = true;
        _isBusy = false;
    }

    private static ValueTween Grow(Transform thing, float seconds)
    {
        var scale = thing.LocalScale;
        thing.LocalScale = Vector2.Zero;
        return thing.ScaleTo(scale, seconds).Ease(Ease.OutBack);
    }
}
