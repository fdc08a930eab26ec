using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Remarks that anybody makes in a situation.</summary>
internal static class BarkTexts
{
    private static readonly Lazy<TextTable> Table = new(static () => TextTable.Read("barks"));

    /// <summary>One of them by chance.</summary>
    public static string Any(World world, string situation)
    {
        string[] all = [.. Table.Value.Blocks.First(b => b.Name == situation).All("says")];
        return all[world.Random.Next(all.Length)];
    }
}
