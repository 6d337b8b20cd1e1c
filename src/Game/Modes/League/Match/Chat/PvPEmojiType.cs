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
