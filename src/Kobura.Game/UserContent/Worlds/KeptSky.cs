using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Protocol.Building;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>Saves the sky that the player chooses for the map "Builder's green".</summary>
public sealed class KeptSky : Component
{
    private (int, Color, WeatherKind, bool)? _known;

    /// <summary>Applies the saved sky in the first frame, since the map sets its own hour in OnStart. Later frames save each change.</summary>
    protected override void OnFrame(float seconds)
    {
        if (World.First<WorldLook>() is not { } look || World.First<BuildingGround>() is not { } ground)
        {
            return;
        }

        var config = SaveGame.Instance.newJSON.jsonConfig;
        if (_known is null && WorldRecord.Read(config.building.greenSky) is { } kept)
        {
            look.Show(kept);
        }

        var now = (look.Sky, look.Tint, Weather.Instance.Kind, SchoolClock.Instance.IsNight);
        bool isNew = _known is { } known && known != now;
        _known = now;
        if (isNew && ground.IsHome)
        {
            var record = new WorldRecord();
            look.Describe(record);
            config.building.greenSky = record.ToJson();
            SaveGame.Instance.autoSaveReturn();
        }
    }
}
