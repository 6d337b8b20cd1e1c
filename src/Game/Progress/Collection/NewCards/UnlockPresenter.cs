namespace Sproutmere;

/// <summary>Introduces all new heroes and sprinklers, one after another, in any scene.</summary>
public sealed class UnlockPresenter(SoldierManager soldierManager, SprinklerManager sprinklerManager, GameLoop loop)
{
    public bool HasAny => soldierManager.UnlockPopupQueue.Count + sprinklerManager.UnlockPopupQueue.Count > 0;

    public async Task ShowAll()
    {
        while (HasAny)
            await ShowNext();
    }

    /// <returns>Whether there is somebody new.</returns>
    public bool TryShowNext()
    {
        var hasAny = HasAny;
        if (hasAny)
            ShowNext().Forget();
        return hasAny;
    }

    private Task ShowNext()
    {
        var hidden = new TaskCompletionSource();
        var (heroes, sprinklers) = (soldierManager.UnlockPopupQueue, sprinklerManager.UnlockPopupQueue);
        if (heroes.Count > 0)
            loop.Scene.Popup<SoldierUnlockPopup>().Show(soldierManager.GetInfo(Take(heroes)), OnHide);
        else
            loop.Scene.Popup<SprinklerUnlockPopup>().Show(sprinklerManager.GetInfo(Take(sprinklers)), OnHide);
        return hidden.Task;

        void OnHide() => hidden.TrySetResult();
    }

    private T Take<T>(List<T> queue)
    {
        var next = loop.Random.Pick(queue);
        queue.Remove(next);
        return next;
    }
}
