using System.Security.Cryptography;
using System.Text;

namespace PelicoGames.Social.Core;

/// <summary>
/// Turns tokens into the content of their file: a random vector of 16 bytes, then AES-256. The key comes from the token's name and
/// the salt of this game.
/// </summary>
public sealed class AccessTokenEncryption(string salt)
{
    private const int KeyBytes = 32;
    private const int VectorBytes = 16;
    private const int Iterations = 300; // files of earlier versions need just as many

    private readonly byte[] _salt = Convert.FromHexString(salt);

    public byte[] Encrypt(string accessToken, string accessTokenName)
    {
        using var aes = CreateAes(accessTokenName);
        return [.. aes.IV, .. aes.EncryptCbc(Encoding.UTF8.GetBytes(accessToken), aes.IV)];
    }

    /// <summary>Throws for damaged files and those of another name or salt.</summary>
    public string Decrypt(string accessTokenName, byte[] encryptedAccessToken)
    {
        using var aes = CreateAes(accessTokenName);
        return Encoding.UTF8.GetString(aes.DecryptCbc(encryptedAccessToken.AsSpan(VectorBytes), encryptedAccessToken.AsSpan(0, VectorBytes)));
    }

    private Aes CreateAes(string password)
    {
        var aes = Aes.Create();
        aes.Key = Rfc2898DeriveBytes.Pbkdf2(password, _salt, Iterations, HashAlgorithmName.SHA1, KeyBytes);
        return aes;
    }
}
