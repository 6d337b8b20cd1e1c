using V1;

namespace PelicoGames.Social.Core;

// What is known of players, asked by the one who is signed in.
partial class EdgePlayerService
{
    private const int DefaultTimeoutSeconds = 5;
    private const string Empty = "The answer is neither an error nor a success.";

    public async Task<GetPlayerAccountResponse> GetPlayerAccountAsync(CancellationToken cancellation)
    {
        var (answer, errors) = await EdgeUtils.DoRequestV2(
            new GetPlayerAccountRequest(), loginService, DefaultTimeoutSeconds, _playerService.GetPlayerAccountAsync, cancellation);
        var response = new GetPlayerAccountResponse(answer == null ? null : EdgeUtils.CreatePlayerAccount(answer.PlayerAccount));
        response.ErrorRegistry.Merge(errors);
        return response;
    }

    public async Task<SetPlayerInfoResponse> SetPlayerInfoAsync(string nickname, CancellationToken cancellation)
    {
        var (answer, errors) = await EdgeUtils.DoRequestV2(
            new SetPlayerInfoRequest { Nickname = nickname }, loginService, DefaultTimeoutSeconds, _playerService.SetPlayerInfoAsync, cancellation);
        if (answer?.ResponseCase == V1.SetPlayerInfoResponse.ResponseOneofCase.Error)
            errors.AddError(SetPlayerInfoResponse.NicknameAlreadyUsedError);
        else if (answer is { Success: null })
            errors.AddError(EdgeUtils.ExceptionError, Empty);
        var response = new SetPlayerInfoResponse(errors.HasErrors ? null : answer!.Success!.PlayerInfo?.Nickname ?? nickname);
        response.ErrorRegistry.Merge(errors);
        return response;
    }

    public async Task<GetMultiplePlayersInfoResponse> GetMultiplePlayersInfoRequestAsync(
        IEnumerable<string> playerIds, CancellationToken cancellation)
    {
        var (answer, errors) = await EdgeUtils.DoRequestV2(
            new GetPlayersInfoRequest { PlayerId = { playerIds } }, loginService, DefaultTimeoutSeconds, _playerService.GetPlayersInfoAsync,
            cancellation);
        if (answer?.KindCase == GetPlayersInfoResponse.KindOneofCase.Error)
            errors.AddError(GetMultiplePlayersInfoResponse.FetchSizeLimitReachedError);
        else if (answer is { Success: null })
            errors.AddError(EdgeUtils.ExceptionError, Empty);
        var response = new GetMultiplePlayersInfoResponse(
            answer?.Success?.PlayerInfo.ToDictionary(info => info.Key, info => new PlayerAccountInfo { Nickname = info.Value.Nickname }));
        response.ErrorRegistry.Merge(errors);
        return response;
    }
}
