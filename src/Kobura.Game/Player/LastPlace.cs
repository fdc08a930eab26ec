using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Story;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>
/// Belongs to the player's avatar. However the player leaves a map, also by closing the window, the place is kept in the
/// save game, and <see cref="Return"/> leads back there.
/// </summary>
public sealed class LastPlace : Component
{
    /// <summary>Metres from the way in below which returning isn't offered, and metres down to which ground is searched.</summary>
    private const float WorthTheWay = 6f, Highest = 200f;

    /// <summary>Seconds after which the place is kept, so that a power cut costs little.</summary>
    private const float KeptEvery = 60f;

    private float _since;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static Vector3 Kept => PlaceIn(Config);

    /// <summary>What a new save game has.</summary>
    private static Vector3 Unknown { get; } = PlaceIn(new JSONConfig());

    /// <summary>True if the player was in this map before and left it somewhere else, where one can still stand.</summary>
    public bool IsElsewhere =>
        Config.SCENE_NAME == World.ActiveScene.Name && Vector3.Distance(Kept, Transform.Position) > WorthTheWay && Ground is not null;

    /// <summary>A flying avatar comes back to the ground below.</summary>
    private Vector3? Ground =>
        Near(Kept) ?? (World.Get<PhysicsWorld>().Raycast(Kept, -Vector3.UnitY, out var below, Highest) ? Near(below.Point) : null);

    /// <summary>Puts the avatar where it left this map; false if there is no place to stand any more.</summary>
    public bool Return()
    {
        if (Ground is not { } ground)
        {
            return false;
        }

        Transform.SetPositionAndRotation(ground, Angles.ToRotation(0f, Config.rot_y, 0f));
        return true;
    }

    /// <summary>What leads back to where the player left the story that goes on here; null if that was here.</summary>
    public Func<bool>? InStory()
    {
        var (scene, at, yaw) = (Config.SCENE_NAME, Kept, Config.rot_y);
        return at == Unknown || !PlacePlans.Scenes.Contains(scene) || Tale.At(scene) != Tale.At(World.ActiveScene.Name) || (scene == World.ActiveScene.Name && !IsElsewhere)
            ? null
            : () =>
            {
                SceneManagerStoryModus.Instance.Return(scene, at, yaw);
                return true;
            };
    }

    private Vector3? Near(Vector3 place) => World.Get<Navigation>().NearestPoint(place, out var ground, 1.5f) ? ground : null;

    private static Vector3 PlaceIn(JSONConfig config) => new(config.pos_x, config.pos_y, config.pos_z);

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since > KeptEvery)
        {
            _since = 0f;
            Keep();
        }
    }

    protected override void OnDestroy() => Keep();

    private void Keep()
    {
        var at = Object.Get<Sitter>()?.Standing ?? Transform.Position;
        var config = Config;
        config.SCENE_NAME = World.ActiveScene.Name;
        (config.pos_x, config.pos_y, config.pos_z) = (at.X, at.Y, at.Z);
        (config.rot_x, config.rot_y, config.rot_z) = (0f, Transform.WorldAngles.Y, 0f);
        SaveGame.Instance.autoSaveReturn();
    }
}
