using System.Text;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.Saves;

namespace Kobura.Game.Mysteries;

/// <summary>The people of the story, by the keys that the story gives them.</summary>
internal static class StoryPeople
{
    /// <summary>Whose name the school doesn't know.</summary>
    private const string Stranger = "Vedar_Vuve", Unknown = "Unknown Girl";

    public static SchoolPerson? Find(string key) => SchoolPeople.All.FirstOrDefault(p => p.Key == (key == Stranger ? Unknown : key));

    /// <summary>How somebody looks in what the server tells; in her own clothes if it tells nothing.</summary>
    /// <param name="outfit">Base64 of the record.</param>
    public static EquippedKoburaTransfer Look(SchoolPerson who, string outfit) =>
        Read(outfit) is { } worn ? who.In(worn) : who.Look;

    /// <summary>Null if it is no outfit.</summary>
    public static EquippedKobura? Read(string outfit) =>
        outfit.Length > 0 && System.Buffers.Text.Base64.IsValid(outfit) ? Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(Convert.FromBase64String(outfit))) : null;
}
