using Sproutmere.Farm;
using Sproutmere.Garden;
using Sproutmere.LuckyDefense;
using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;
using TobTutorial;

namespace Sproutmere;

/// <summary>The content check of the whole game. Every kind of content adds its part here.</summary>
public static class GameContent
{
    public static IReadOnlyCollection<ContentFault> Check() => ContentCheck.Run(
        AccountLevelSettings.FindFaults,
        ArtCheck.FindFaults,
        ArtifactsRepository.FindFaults,
        BattlePassSettings.FindFaults,
        CampaignCheck.FindFaults,
        ConveyorSettings.FindFaults,
        Cast.Check,
        ConfigurationCheck.FindFaults,
        DailyOffersSettings.FindFaults,
        DailyGiftRVRepository.FindFaults,
        DailyRewardsSettings.FindFaults,
        EffectLibrary.Check,
        EndlessStageRepository.FindFaults,
        FailOfferSettings.FindFaults,
        FarmPassSettings.FindFaults,
        FarmSettings.FindFaults,
        FarmTrailSettings.FindFaults,
        FeatureUnlockRepository.FindFaults,
        FertilizerOfferSettings.FindFaults,
        GameModeRepository.FindFaults,
        GardenSettings.FindFaults,
        LevelRepository.FindFaults,
        LocalizationCheck.FindFaults,
        LuckyDefenseSettings.FindFaults,
        LuckyRollQuestRepository.FindFaults,
        LuckyRollSettings.FindFaults,
        MissionsRepository.FindFaults,
        NoAdsSettings.FindFaults,
        NotificationRepository.FindFaults,
        OfferManagerSettings.FindFaults,
        PackTable.FindFaults,
        PerkCheck.FindFaults,
        LevelSettings.FindFaults,
        PinballOfferSettings.FindFaults,
        PinballSettings.FindFaults,
        PinballTrailSettings.FindFaults,
        ProjectileTable.FindFaults,
        PvPChatSettings.FindFaults,
        PvPMoveRepository.FindFaults,
        PvPPassSettings.FindFaults,
        PvPRepository.FindFaults,
        ReviveSettings.FindFaults,
        RosterCheck.FindFaults,
        RuneChestsRepository.FindFaults,
        RunesRepository.FindFaults,
        SagaRewardSettings.FindFaults,
        ShopBundleOffersSectionSettings.FindFaults,
        ShopChainOffersSettings.FindFaults,
        ShopPacksSectionSettings.FindFaults,
        ShopSettings.FindFaults,
        SlotTutorialSettings.FindFaults,
        SoundLibrary.Check,
        SprinklerScrambleRepository.FindFaults,
        StoreSettings.FindFaults,
        TimedOffersSettings.FindFaults,
        ToolSettings.FindFaults,
        VictoryBarSettings.FindFaults,
        ContentCheck.FindUnreadData);
}
