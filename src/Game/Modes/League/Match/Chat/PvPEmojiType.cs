using static Sproutmere.PvPEmojiType;

namespace Sproutmere;

/// <summary>What players can say to each other in a match.</summary>
public enum PvPEmojiType
{
    Undefined = 0,
    Text_Hello = 1,
    Text_GoodLuck = 2,
    Text_Oops = 3,
    Text_Wov = 4,
    Text_WellPlayed = 5,
    Text_GoodGame = 6,
    Face_Happy = 21,
    Face_Sad = 22,
    Face_Shocked = 23,
    Face_Angry = 24,
}

public static class PvPEmojis
{
    /// <summary>The words of a message, or null for a face.</summary>
    public static LocalizationKey? GetWords(this PvPEmojiType type) => type switch
    {
        Text_Hello => LocalizationKey.hello_text,
        Text_GoodLuck => LocalizationKey.good_luck_text,
        Text_Oops => LocalizationKey.oops_text,
        Text_Wov => LocalizationKey.wov_text,
        Text_WellPlayed => LocalizationKey.well_played_text,
        Text_GoodGame => LocalizationKey.good_game_text,
        _ => null,
    };

    /// <summary>A face, or the button of a message.</summary>
    public static string GetPicture(this PvPEmojiType type) => "icons/emoji/" + type switch
    {
        Text_Hello => "hello",
        Text_GoodLuck => "good-luck",
        Text_Oops => "oops",
        Text_Wov => "wow",
        Text_WellPlayed => "well-played",
        Text_GoodGame => "good-game",
        Face_Happy => "happy",
        Face_Sad => "sad",
        Face_Shocked => "shocked",
        _ => "angry",
    };
}

/// <param name="isEnemy">The opponent says it.</param>
public readonly record struct PvPEmojiShowSignal(bool isEnemy, PvPEmojiType type);
