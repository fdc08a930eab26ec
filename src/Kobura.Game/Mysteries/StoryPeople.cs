/*
 * Finds the school person behind a story key and gives the look for a stored outfit, or the
 * person's usual look if the outfit can't be read.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.Saves;

namespace Kobura.Game.Mysteries;

internal static class StoryPeople
{
    private const string StrangerStoryKey = "Vedar_Vuve", StrangerSchoolKey = "Unknown Girl";

    public static SchoolPerson? Find(string key) => SchoolPeople.All.FirstOrDefault(p => p.Key == (key == StrangerStoryKey ? StrangerSchoolKey : key));

    public static EquippedKoburaTransfer Look(SchoolPerson who, string outfit) =>
        Read(outfit) is { } worn ? who.In(worn) : who.Look;

    /// <summary>
    /// The check comes first because FromBase64String throws on malformed text.
    /// </summary>
    public static EquippedKobura? Read(string outfit) =>
        outfit.Length > 0 && System.Buffers.Text.Base64.IsValid(outfit) ? Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(Convert.FromBase64String(outfit))) : null;
}
