using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Story;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Stores the avatar's last position in the save game.</summary>
public sealed class LastPlace : Component
{
    private const float LeastDistance = 6f, GroundSearch = 200f;

    // In case the computer loses power.
    private const float SaveEvery = 60f;

    private float _since;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static Vector3 Kept => PlaceIn(Config);

    private static Vector3 Unknown { get; } = PlaceIn(new JSONConfig());

    public bool IsElsewhere =>
        Config.SCENE_NAME == World.ActiveScene.Name && Vector3.Distance(Kept, Transform.Position) > LeastDistance && Ground is not null;

    private Vector3? Ground =>
        Near(Kept) ?? (World.Get<PhysicsWorld>().Raycast(Kept, -Vector3.UnitY, out var below, GroundSearch) ? Near(below.Point) : null);

    public bool Return()
    {
        if (Ground is not { } ground)
        {
            return false;
        }

        Transform.SetPositionAndRotation(ground, Angles.ToRotation(0f, Config.rot_y, 0f));
        return true;
    }

    /// <summary>Null if there is nowhere to go back to.</summary>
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
        if (_since > SaveEvery)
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
