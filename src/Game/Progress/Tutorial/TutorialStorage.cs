namespace TobHelper;

/// <summary>What the player has been shown already.</summary>
public sealed class TutorialStorage
{
    // Told once each, when the player was about to
    public bool storeNotUsedHintShown; // fight with cards left
    public bool coinsNotUsedHintShown; // fight with coins left for other cards
    public bool rerollNotUsedHintShown; // change cards without using any
}

partial class Data
{
    public TutorialStorage tutorial = new();
}
