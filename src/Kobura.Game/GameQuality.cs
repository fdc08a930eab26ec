using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game;

/// <summary>The quality of the picture, kept from game to game.</summary>
public static class GameQuality
{
    private const string File = "quality";

    /// <summary>What was kept, or null at the first start.</summary>
    public static Quality? Kept => Quality.Find(GameState.Storage.ReadText(File)?.Trim() ?? "");

    /// <summary>Draws with that quality from now on.</summary>
    public static void Use(Quality quality)
    {
        GameState.World.Get<Graphics>().Quality = quality;
        GameState.Storage.WriteText(File, quality.Name);
    }
}
