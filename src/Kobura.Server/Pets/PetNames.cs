using Kobura.Protocol.Pets;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Pets;

/// <summary>Checks the names of pets by the rules for texts.</summary>
public sealed class PetNames(Wording wording)
{
    /// <summary>The name as others may read it; empty if it isn't allowed.</summary>
    public string Clean(string name)
    {
        string clean = wording.Clean(name, static _ => false).Trim();
        return clean.Length <= PetRules.LongestName && !wording.IsBadName(clean) ? clean : "";
    }

    /// <summary>Cleans a new name that a player has chosen; refuses a name that isn't allowed.</summary>
    public string Choose(string name) => Clean(name) is { Length: > 0 } clean ? clean : throw new Refusal(wording.WhyNoName(name) ?? "It can't be called that");
}
