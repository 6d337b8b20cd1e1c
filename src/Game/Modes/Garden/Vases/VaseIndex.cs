namespace Sproutmere.Garden;

public enum VaseIndex
{
    Undefined = 0,
    First = 1,
    Second = 2,
    Third = 3,
    Fourth = 4,
    Fifth = 5,
    Sixth = 6,
}
