using System.Text;
using Kobura.Server.Web;

namespace Kobura.Server.Accounts;

/// <summary>
/// A token by which players identify themselves to each other: "jwtData" is <see cref="TokenData"/> as JSON in Base64, "jwtSignature" the
/// server's signature of that text.
/// </summary>
public sealed record SignedToken(string jwtData, string jwtSignature)
{
    public static SignedToken Issue(SigningKey key, TokenData data)
    {
        string text = Convert.ToBase64String(Encoding.UTF8.GetBytes(Reply.Record(data)));
        return new SignedToken(text, key.Sign(text));
    }
}
