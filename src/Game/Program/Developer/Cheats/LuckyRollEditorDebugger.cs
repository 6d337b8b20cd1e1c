using Sproutmere.LuckyRoll;

namespace Sproutmere;

public sealed class LuckyRollEditorDebugger(DiceManager dice, LuckyRollQuestManager quests) : ICheats
{
    public (string Icon, string Name) Title => ("icons/dice", "Lucky roll");

    public void IncreaseDiceAmount(DiceType type, int amount = 10) => dice.ChangeDiceAmount(amount, type, ResourceInfo.Undefined);

    /// <summary>The quests of the next day come now.</summary>
    public void ChangeQuestList() => quests.BeginNext();
}
