/*
 * Picks a random "says" line from the "barks" table, read on first use; First throws if no block
 * has the situation's name.
 */
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class BarkTexts
{
    private static readonly Lazy<TextTable> Table = new(static () => TextTable.Read("barks"));

    public static string Pick(World world, string situation)
    {
        string[] all = [.. Table.Value.Blocks.First(b => b.Name == situation).All("says")];
        return all[world.Random.Next(all.Length)];
    }
}
