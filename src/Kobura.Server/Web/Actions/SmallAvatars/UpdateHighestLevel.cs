using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>Counts a beaten wave of monsters, unless the player can't have beaten it. Fields: "map", "difficulty". Reply: OK†.</summary>
public sealed class UpdateHighestLevel(Waves waves) : WebAction
{
    private const int HighestDifficulty = 200, OnlyMapWithWaves = 2;

    public override async Task<string> Run(Ask ask) =>
        await waves.RecordWave(ask.Player, ask.Number("map", OnlyMapWithWaves, OnlyMapWithWaves), ask.Number("difficulty", 0, HighestDifficulty))
            ? Reply.Ok("") : throw new Refusal("This wave doesn't count");
}
