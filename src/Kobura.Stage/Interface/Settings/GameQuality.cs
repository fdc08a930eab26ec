using System.Text.Json;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The quality of the picture, kept from game to game.</summary>
public static class GameQuality
{
    private const string File = "quality";

    /// <summary>What was kept, or null at the first start.</summary>
    public static Quality? Kept
    {
        get
        {
            string text = GameState.Storage.TryReadText(File)?.Trim() ?? "";
            try
            {
                return text.StartsWith('{') ? JsonSerializer.Deserialize<Quality>(text) : Quality.Find(text);
            }
            catch (JsonException)
            {
                // A damaged file counts as none: the quality is chosen anew.
                return null;
            }
        }
    }

    /// <summary>Draws with that quality from now on. A level is kept by its name, so that it may improve with the game.</summary>
    public static void Use(Quality quality)
    {
        GameState.World.Get<Graphics>().Quality = quality;
        GameState.Storage.TryWriteText(File, quality == Quality.Find(quality.Name) ? quality.Name : JsonSerializer.Serialize(quality));
    }
}
