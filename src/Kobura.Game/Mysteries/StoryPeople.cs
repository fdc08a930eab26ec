using System.Text;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.Saves;

namespace Kobura.Game.Mysteries;

/// <summary>The people of the story, by their keys in the story's data.</summary>
internal static class StoryPeople
{
    /// <summary>The same person's key in the story's data and in the school's tables.</summary>
    private const string Stranger = "Vedar_Vuve", Unknown = "Unknown Girl";

    public static SchoolPerson? Find(string key) => SchoolPeople.All.FirstOrDefault(p => p.Key == (key == Stranger ? Unknown : key));

    /// <summary>The clothes that the server has for a person; the person's own clothes if it has none.</summary>
    /// <param name="outfit">The record of the clothes in Base64.</param>
    public static EquippedKoburaTransfer Look(SchoolPerson who, string outfit) =>
        Read(outfit) is { } worn ? who.In(worn) : who.Look;

    /// <summary>Reads the record of an outfit; null if it is invalid.</summary>
    public static EquippedKobura? Read(string outfit) =>
        outfit.Length > 0 && System.Buffers.Text.Base64.IsValid(outfit) ? Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(Convert.FromBase64String(outfit))) : null;
}
