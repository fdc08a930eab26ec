using Kobura.Protocol.Pets;
using Kobura.Server.Accounts;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Pets;

/// <summary>Sees to it that pets are called nothing that players may not write.</summary>
public sealed class PetNames(Wording wording)
{
    /// <summary>With tags. To look through one that fills a whole call takes a second, and some who send such would keep everybody waiting.</summary>
    private const int LongestSent = 200;

    /// <summary>The name as others may read it; empty if it is none.</summary>
    public string Clean(string name)
    {
        if (name.Length > LongestSent)
        {
            return "";
        }

        string clean = wording.Clean(name, static _ => false).Trim();
        return clean.Length <= PetRules.LongestName && !wording.IsBadName(clean) && !Names.IsThingOfStaff(clean) ? clean : "";
    }

    /// <summary>
    /// The same for those of all pets that follow somebody. They stand side by side, so nobody reads any of them if a bad word or a telephone number goes through
    /// them.
    /// </summary>
    public string[] Clean(string[] names)
    {
        string[] clean = [.. names.Select(Clean)];
        return wording.IsBad(string.Join(' ', clean)) || wording.IsTakenApart(clean) || Wording.IsNumberTakenApart(string.Join('\n', clean))
            ? [.. clean.Select(static _ => "")]
            : clean;
    }

    /// <summary>The same for a new name that a player has chosen; refuses what is none.</summary>
    public string Choose(string name) => Clean(name) is { Length: > 0 } clean ? clean : throw new Refusal("It can't be called that");
}
