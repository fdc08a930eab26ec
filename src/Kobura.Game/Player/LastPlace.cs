/*
 * Keeps the player's whereabouts in the save game and finds the way back to them. The component
 * sits on the avatar and writes scene, position and yaw about once a minute, and again when it is
 * destroyed. CanReturn and Return lead back within the open scene, WayBackInStory to a scene of
 * the same tale. All of them read the values that Save overwrites, so they have to be asked before
 * the first save.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Story;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

public sealed class LastPlace : Component
{
    private const float LeastReturnMetres = 6f, GroundSearchMetres = 200f;

    /// <summary>
    /// The first save replaces the place that Return reads. MapEntry offers that return for 60 s
    /// too, so a shorter time here would change where a still open offer leads.
    /// </summary>
    private const float SaveSeconds = 60f;

    private float _secondsSinceSaving;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static Vector3 SavedPosition => PositionIn(Config);

    private static Vector3 PositionInNewSave { get; } = PositionIn(new JSONConfig());

    public bool CanReturn =>
        Config.SCENE_NAME == World.ActiveScene.Name && Vector3.Distance(SavedPosition, Transform.Position) > LeastReturnMetres && SavedGround is not null;

    /// <summary>
    /// A point saved in mid-air has no walkable ground within 1.5 m, so a ray looks up to 200 m
    /// down and the search is repeated where it hits.
    /// </summary>
    private Vector3? SavedGround =>
        NearestGround(SavedPosition) ?? (World.Get<PhysicsWorld>().Raycast(SavedPosition, -Vector3.UnitY, out var below, GroundSearchMetres) ? NearestGround(below.Point) : null);

    public bool Return()
    {
        if (SavedGround is not { } ground)
        {
            return false;
        }

        Transform.SetPositionAndRotation(ground, Angles.ToRotation(0f, Config.rot_y, 0f));
        return true;
    }

    /// <summary>Null if there is nowhere to go back to.</summary>
    public Func<bool>? WayBackInStory()
    {
        // Copied now, because a save may change the config before the player accepts.
        var (scene, at, yaw) = (Config.SCENE_NAME, SavedPosition, Config.rot_y);
        return at == PositionInNewSave || !PlacePlans.Scenes.Contains(scene) || Tale.At(scene) != Tale.At(World.ActiveScene.Name) || (scene == World.ActiveScene.Name && !CanReturn)
            ? null
            : () =>
            {
                SceneManagerStoryModus.Instance.ReturnTo(scene, at, yaw);
                return true;
            };
    }

    private Vector3? NearestGround(Vector3 place) => World.Get<Navigation>().NearestPoint(place, out var ground, 1.5f) ? ground : null;

    private static Vector3 PositionIn(JSONConfig config) => new(config.pos_x, config.pos_y, config.pos_z);

    protected override void OnFrame(float seconds)
    {
        _secondsSinceSaving += seconds;
        if (_secondsSinceSaving > SaveSeconds)
        {
            _secondsSinceSaving = 0f;
            Save();
        }
    }

    protected override void OnDestroy() => Save();

    private void Save()
    {
        var at = Object.Get<Sitter>()?.StandingPlace ?? Transform.Position;
        var config = Config;
        config.SCENE_NAME = World.ActiveScene.Name;
        (config.pos_x, config.pos_y, config.pos_z) = (at.X, at.Y, at.Z);
        (config.rot_x, config.rot_y, config.rot_z) = (0f, Transform.WorldAngles.Y, 0f);
        SaveGame.Instance.autoSaveReturn();
    }
}
