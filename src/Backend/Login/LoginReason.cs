namespace PelicoGames.Social.Core;

/// <summary>Why somebody is signed in.</summary>
public enum LoginReason
{
    None,
    NewLogin,
    Recovered, // with the token of an earlier run
    TokenRefreshed,
    AlreadyLogged, // told to whoever listens only now
    AccountChanged,
}

public enum LoginSource
{
    None,
    AutoTriggered, // shows the player nothing
    ManuallyTriggered,
}

public enum SocialLoginFlowResult
{
    None, // linked already
    UserLoggedInAndLinked,
    UserLinked,
    NotLoggedInProvider,
    Error,
}
