using System.Text.Json;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The quality of the picture. All save games share it.</summary>
public static class GameQuality
{
    private const string FileName = "quality";

    public static Quality? Stored
    {
        get
        {
            string text = GameState.Storage.TryReadText(FileName)?.Trim() ?? "";
            try
            {
                return text.StartsWith('{') ? JsonSerializer.Deserialize<Quality>(text) : Quality.Find(text);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }

    /// <summary>A level is stored by its name, so that later versions can change its details.</summary>
    public static void ApplyAndStore(Quality quality)
    {
        GameState.World.Get<Graphics>().Quality = quality;
        GameState.Storage.TryWriteText(FileName, quality == Quality.Find(quality.Name) ? quality.Name : JsonSerializer.Serialize(quality));
    }
}
