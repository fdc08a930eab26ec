using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Remarks that any student can make in a situation.</summary>
internal static class BarkTexts
{
    private static readonly Lazy<TextTable> Table = new(static () => TextTable.Read("barks"));

    /// <summary>A random remark for a situation.</summary>
    public static string Any(World world, string situation)
    {
        string[] all = [.. Table.Value.Blocks.First(b => b.Name == situation).All("says")];
        return all[world.Random.Next(all.Length)];
    }
}
