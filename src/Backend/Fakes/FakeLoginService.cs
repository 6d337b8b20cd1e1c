using System.Diagnostics.CodeAnalysis;

namespace PelicoGames.Social.Core;

/// <summary>Somebody who is signed in whenever a developer says so.</summary>
public sealed class FakeLoginService(TimeProvider time) : ILoginService
{
    private const int Hours = 999;

    private readonly PelicoPlayer _player = new(EdgeAccessToken.CreateFake(
        time, new((int)time.GetUtcNow().AddHours(Hours).ToUnixTimeSeconds(), "fakeGameId", "fakeIss", "fakePlayerId", "fakeRealm")), new());

    private bool _isLogged;

    public event Action<LoginReason, PelicoPlayer>? LoggedIn;
    public event Action? LoggedOut;

    public bool IsLogged([NotNullWhen(true)] out PelicoPlayer? player)
    {
        player = _isLogged ? _player : null;
        return _isLogged;
    }

    public void Login()
    {
        _isLogged = true;
        LoggedIn?.Invoke(LoginReason.NewLogin, _player);
    }

    public void Logout()
    {
        _isLogged = false;
        LoggedOut?.Invoke();
    }
}
