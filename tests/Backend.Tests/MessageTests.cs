using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using V1;

namespace Pelico.Tests;

public sealed class MessageTests
{
    /// <summary>Servers of others read exactly these bytes.</summary>
    [Fact]
    public void MessagesHaveTheirBytes()
    {
        (IMessage Message, string Bytes)[] cases =
        [
            (new PingRequest(), ""),
            (new PingResponse { Timestamp = new() }, "0A00"),
            (new AuthError { Description = "abc" }, "0A03616263"),
            (new AuthenticationError { Type = AuthenticationError.Types.UnauthenticatedErrorType.TokenNotFound }, "0804"),

            // An error with the number 0 is told apart from none.
            (new LinkResponse(), ""),
            (new LinkResponse { Error = LinkResponse.Types.Error.WrongCredentials }, "0800"),
            (new UnlinkResponse { Error = UnlinkResponse.Types.Error.CredentialIsNotLinked }, "0800"),
            (new AuthenticationResponse { Error = AuthenticationResponse.Types.Error.WrongCredentials }, "0800"),
            (new AuthenticationResponse { Success = new() }, "1200"),
            (new GetPlayersInfoResponse { Error = GetPlayersInfoResponse.Types.Error.FetchSizeLimitReached }, "0800"),
            (new SetPlayerStateResponse { Error = SetPlayerStateResponse.Types.Error.VersionMismatch }, "0802"),
            (new MirethResponse { Payload = "" }, "1200"),

            // A nickname that is asked for, and be it empty, is told apart from none.
            (new AuthenticatePelicoLoginRequest { Nickname = "" }, "1A00"),
            (new AuthenticateDeviceIdRequest { Platform = Platform.Ios, Nickname = "" }, "10012200"),
            (new SetPlayerStateRequest { Version = "" }, "1A00"),
            (new SetPlayerInfoRequest { Nickname = "" }, "0A00"),

            (new PlayerState { Value = "abc" }, "1203616263"),
            (new GetPlayersInfoRequest { PlayerId = { "a", "b" } }, "0A01610A0162"),
            (new AuthenticateAppleGameCenterLoginRequest { Timestamp = ulong.MaxValue }, "28FFFFFFFFFFFFFFFFFF01"),
            (new PlayerAccount
            {
                PlayerInfo = new(),
                Credentials = { ["DEVICE_ID"] = true },
                ProviderCredentials = { ["D"] = new() { Linked = true, AccountId = "7" } },
                CreatedAt = new Timestamp { Seconds = 1 },
                ModifiedAt = new(),
            }, "0A00" + "120D0A094445564943455F49441001" + "1A020801" + "2200" + "2A0A0A0144120508011201" + "37"),
        ];

        foreach (var (message, bytes) in cases)
        {
            Assert.Equal(bytes, Convert.ToHexString(message.ToByteArray()));
            Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Convert.FromHexString(bytes)));
        }
    }
}
