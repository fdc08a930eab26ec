/*
 * Shows the progress while a scene loads, and holds its entry back until the surroundings of the
 * arrival and the player's avatar are ready. OnBuilt starts the routine Load, which does the work
 * in steps. OnFrame draws the state of _load each frame and takes the end of the routine as a
 * failure, which leads to ReturnToStart.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Start;

public sealed partial class LoadingSceneActual : Screen
{
    private const float StartDelaySeconds = 0.2f;

    /// <summary>
    /// The last fifth of the bar stands for the preparation after loading, whose length isn't known
    /// in advance.
    /// </summary>
    private const float PreparationShare = 0.2f, HalfPreparationSeconds = 2.5f;

    private const double UploadSecondsPerFrame = 0.025;

    private const float PreloadRadiusMetres = 60f;

    private Routine? _loading;
    private SceneLoad? _load;
    private Texture? _backdrop;
    private float _preparationSeconds;

    protected override void OnBuilt()
    {
        _loading = StartRoutine(Load());
        if (Journey.To(LoadingScene.LoadingSceneName) is { } journey)
        {
            (_title.Text, _title.Visible) = (journey.Title, true);
        }

        _backdrop = LoadingScene.Picture(World);
    }

    /// <summary>
    /// Going back does nothing while a scene loads.
    /// </summary>
    protected override void OnBack() { }

    protected override void OnFrame(float seconds)
    {
        // The routine ends only if the scene can't be loaded.
        if (_loading is { IsDone: true })
        {
            ReturnToStart();
        }

        // The version is 0 until the picture is ready.
        _picture.Visible = _backdrop is { Version: > 0 };
        _picture.Texture = _backdrop;
        // Counts only from the moment the scene is loaded but not yet prepared for sure, and never
        // after a failure.
        _preparationSeconds += _load is { HasFailed: false, Progress: >= 1f } ? seconds : 0f;
        // Loading fills the bar up to 80 %. After that, the rest halves every 2.5 s: 90 % after
        // 2.5 s, 95 % after 5 s. Only CanEnter brings it to 100 %, so the bar keeps moving without
        // claiming to be done.
        float progress = _load is { CanEnter: true, Progress: >= 1f } ? 1f : ((_load?.Progress ?? 0f) * (1f - PreparationShare)) + (PreparationShare * (1f - MathF.Pow(0.5f, _preparationSeconds / HalfPreparationSeconds)));
        _bar.Value = progress;
        _percent.Text = $"{MathF.Round(progress * 100f)} %";
    }

    private IEnumerable<Wait> Load()
    {
        yield return Wait.Seconds(StartDelaySeconds);
        var people = World.Get<PeopleWorkshop>();
        var avatar = Dresser.LookOf(AvatarStyle.Current.MineToWear());
        // Requested before the scene starts to load, so the avatar can be made in the meantime.
        people.Request(avatar);
        _load = World.LoadScene(LoadingScene.LoadingSceneName);
        // Set directly after the start of the load, or the scene could be entered before it is
        // prepared.
        _load.CanEnter = false;
        yield return Wait.Until(() => _load.HasFailed || _load.Progress >= 1f);
        if (!_load.HasFailed)
        {
            var graphics = World.Get<Graphics>();
            var arrival = graphics.Preload(NearArrival(_load.Scene!));
            arrival.SecondsPerFrame = UploadSecondsPerFrame;

            // Without a window only the preload counts, and the avatar isn't waited for.
            yield return Wait.Until(() => arrival.IsReady && (!graphics.HasWindow || people.IsMade(avatar)));
            AudioManagerArchive.Instance.stopBackgroundMusic();
            _load.CanEnter = true;
        }

        // Keeps the routine alive after a success, because OnFrame would read its end as a
        // failure. If the entry still fails later, the routine ends and the player is led back.
        yield return Wait.Until(() => _load.HasFailed);
    }

    private void ReturnToStart()
    {
        Interface.Notice("This place can't be entered right now", Roles.Failure);
        string start = AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN();
        // If the start screen itself can't be loaded, it isn't tried again, which would otherwise
        // go round without end. The name is changed before Load starts, since Load reads it.
        if (LoadingScene.LoadingSceneName != start)
        {
            LoadingScene.LoadingSceneName = start;
            _loading = StartRoutine(Load());
        }
    }

    private static IEnumerable<MeshRenderer> NearArrival(Scene scene)
    {
        // Without a spawning point, distances are measured from the origin.
        var spot = scene.Objects.FirstOrDefault(static o => o.Name == "SPAWNING_POINT_PLAYER")?.Transform;
        return scene.Objects.SelectMany(static o => o.Components).OfType<MeshRenderer>().Where(r =>
        {
            var box = r.WorldBounds;
            // Measures to the nearest point of the box and not to its centre. A building that
            // reaches from 50 m to 200 m away counts as 50 m and is preloaded; around the spot
            // itself the distance is 0.
            var way = Vector3.Clamp(spot?.Position ?? default, box.Min, box.Max) - (spot?.Position ?? default);
            return way.Length() < PreloadRadiusMetres;
        });
    }
}
