/*
 * Checks names for pets in two ways: Clean turns one that won't do into an empty name, while
 * Choose refuses it and tells the player why.
 */
using Kobura.Protocol.Pets;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Pets;

public sealed class PetNames(Wording wording)
{
    public string Clean(string name)
    {
        string clean = wording.Clean(name, static _ => false).Trim();
        return clean.Length <= PetRules.MostNameLetters && !wording.IsBadName(clean) ? clean : "";
    }

    public string Choose(string name) => Clean(name) is { Length: > 0 } clean ? clean : throw new Refusal(wording.ReasonToRefuseName(name) ?? "It can't be called that");
}
