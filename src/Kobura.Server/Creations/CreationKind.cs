using System.Collections.Frozen;
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

/// <summary>To add a kind, put a class into the folder "Kinds"; it is found automatically.</summary>
public abstract class CreationKind
{
    private static readonly FrozenDictionary<string, CreationKind> All = ServerParts.TypesOf<CreationKind>()
        .Select(static type => (CreationKind)Activator.CreateInstance(type)!).ToFrozenDictionary(static kind => kind.Name);

    public abstract string Name { get; }

    /// <summary>Creations of this kind that a player can keep in one edition. A skill doubles the number.</summary>
    public abstract int PlacesPerPlayer { get; }

    public abstract int MostDataCharacters { get; }

    public virtual bool HasPicture => true;

    public virtual int MostPictures => 1;

    public virtual bool IsShared => true;

    /// <summary>The skill that allows sharing; null if none is needed.</summary>
    public virtual (string Key, string Title)? SharingSkill => null;

    /// <summary>Number of runes that a player must have. They aren't spent.</summary>
    public virtual int RunesToShare => 0;

    /// <summary>Whether friends can open single creations by a code.</summary>
    public virtual bool HasCodes => false;

    public virtual bool OnlyAdminsDecide => false;

    /// <summary>Whether the maker can't withdraw or delete a public creation, because other players use it.</summary>
    public virtual bool IsLasting => false;

    /// <summary>Whether the maker can't delete a creation while moderators decide about it.</summary>
    public virtual bool IsHeldWhileChecked => false;

    public virtual bool IsForAllEditions => false;

    /// <summary>Whether players who are banned from building can't share such creations.</summary>
    public virtual bool IsBuilt => false;

    public virtual (int Least, int Most)? WeightToShare => null;

    /// <summary>The texts in the data that other players can read. The data must have passed <see cref="Check"/>.</summary>
    public virtual IEnumerable<string> Texts(string data) => [];

    /// <summary>Checks data and returns it in the Base64 form for storage. Refuses invalid data.</summary>
    public virtual string Check(string data) => data;

    /// <summary>Refuses valid data that this player may not upload.</summary>
    public virtual void CheckFor(Player maker, string data)
    {
    }

    public virtual IReadOnlyList<string> Facets => [];

    public virtual CreationFacts Read(string data) => CreationFacts.None;

    /// <summary>Reads facets from <see cref="Creation.Text"/>.</summary>
    public virtual IReadOnlyCollection<(string Name, string Word)> FacetsOf(string text) => [];

    public static IReadOnlyList<string> ForAllEditions { get; } = [.. All.Values.Where(static k => k.IsForAllEditions).Select(static k => k.Name)];

    public static IReadOnlyList<string> Lasting { get; } = [.. All.Values.Where(static k => k.IsLasting).Select(static k => k.Name)];

    public static CreationKind? Find(string name) => All.GetValueOrDefault(name);
}
