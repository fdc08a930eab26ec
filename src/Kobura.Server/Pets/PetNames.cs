using Kobura.Protocol.Pets;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Pets;

/// <summary>Sees to it that pets are called nothing that players may not write.</summary>
public sealed class PetNames(Wording wording)
{
    /// <summary>The name as others may read it; empty if it is none.</summary>
    public string Clean(string name)
    {
        string clean = wording.Clean(name, static _ => false).Trim();
        return clean.Length <= PetRules.LongestName && !wording.IsBadName(clean) ? clean : "";
    }

    /// <summary>The same for a new name that a player has chosen; refuses what is none.</summary>
    public string Choose(string name) => Clean(name) is { Length: > 0 } clean ? clean : throw new Refusal(wording.WhyNoName(name) ?? "It can't be called that");
}
