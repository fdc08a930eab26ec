using System.Collections.Frozen;
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

/// <summary>
/// The rules for one kind of thing that players make. A class in the folder "Kinds" is all that a new kind needs; it is found by
/// itself.
/// </summary>
public abstract class CreationKind
{
    private static readonly FrozenDictionary<string, CreationKind> All = ServerParts.Of<CreationKind>()
        .Select(static type => (CreationKind)Activator.CreateInstance(type)!).ToFrozenDictionary(static kind => kind.Name);

    /// <summary>One word, such as "outfit".</summary>
    public abstract string Name { get; }

    /// <summary>How many a player can keep in one edition.</summary>
    public abstract int Places { get; }

    /// <summary>Characters that the data may have.</summary>
    public abstract int LargestData { get; }

    /// <summary>Whether each comes with a picture.</summary>
    public virtual bool HasPicture => true;

    /// <summary>How many pictures one can have; a new one takes the place of the oldest.</summary>
    public virtual int MostPictures => 1;

    /// <summary>Whether others can get to see it.</summary>
    public virtual bool IsShared => true;

    /// <summary>What a player must have bought to show it to others: the key of the possession and its name; null if nothing.</summary>
    public virtual (string Key, string Title)? SharingSkill => null;

    /// <summary>How many runes a player must have won to show it to everybody; none is spent.</summary>
    public virtual int RunesToShare => 0;

    /// <summary>Whether single ones can be shown to friends by a code.</summary>
    public virtual bool HasCodes => false;

    /// <summary>Whether only administrators look at it, instead of all moderators.</summary>
    public virtual bool OnlyAdminsDecide => false;

    /// <summary>Whether others go on using what is public: its maker can't take it back or delete it then.</summary>
    public virtual bool IsLasting => false;

    /// <summary>Whether its maker has to take it back before deleting it while somebody decides about it.</summary>
    public virtual bool IsHeldWhileChecked => false;

    /// <summary>Whether players of all editions have one list of them.</summary>
    public virtual bool IsForAllEditions => false;

    /// <summary>Whether it is built: a player who is banned from building doesn't show it either.</summary>
    public virtual bool IsBuilt => false;

    /// <summary>The least and the most that others may see of it, as <see cref="CreationFacts.Weight"/>; null without limits.</summary>
    public virtual (int Least, int Most)? WeightToShare => null;

    /// <summary>What others read in data that passed <see cref="Check"/>.</summary>
    public virtual IEnumerable<string> Texts(string data) => [];

    /// <summary>The Base64 text of the data as it is kept; refuses what can't be of this kind.</summary>
    public virtual string Check(string data) => data;

    /// <summary>Refuses data that passed <see cref="Check"/> if only others may make such.</summary>
    public virtual void CheckFor(Player maker, string data)
    {
    }

    /// <summary>By what lists of this kind can be narrowed, in the server's words, such as "time".</summary>
    public virtual IReadOnlyList<string> Facets => [];

    /// <summary>What data that passed <see cref="Check"/> says of itself.</summary>
    public virtual CreationFacts Read(string data) => CreationFacts.None;

    /// <summary>The same for what its maker tells about it besides the name.</summary>
    public virtual IReadOnlyCollection<(string Name, string Word)> FacetsOf(string text) => [];

    /// <summary>Names of the kinds that <see cref="IsForAllEditions"/>.</summary>
    public static IReadOnlyList<string> ForAllEditions { get; } = [.. All.Values.Where(static k => k.IsForAllEditions).Select(static k => k.Name)];

    /// <summary>Names of the kinds that <see cref="IsLasting"/>.</summary>
    public static IReadOnlyList<string> Lasting { get; } = [.. All.Values.Where(static k => k.IsLasting).Select(static k => k.Name)];

    /// <summary>Null for a name that none has.</summary>
    public static CreationKind? Find(string name) => All.GetValueOrDefault(name);
}
