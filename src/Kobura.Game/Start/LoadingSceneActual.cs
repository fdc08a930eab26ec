using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Start;

/// <summary>
/// Loads the scene named by <see cref="LoadingScene.LoadingSceneName"/> and shows its progress. A scene that can't be loaded leads back to the start scene.
/// </summary>
public sealed partial class LoadingSceneActual : Screen
{
    private const float Pause = 0.2f;

    private const float Last = 0.2f, HalfOfLast = 2.5f;

    // Much, since only the bar moves meanwhile.
    private const double CardTime = 0.025;

    private const float NearMetres = 60f;

    private Routine? _way;
    private SceneLoad? _load;
    private Texture? _target;
    private float _shows;

    protected override void OnBuilt()
    {
        _way = StartRoutine(Load());
        if (Journey.To(LoadingScene.LoadingSceneName) is { } journey)
        {
            (_title.Text, _title.Visible) = (journey.Title, true);
        }

        _target = LoadingScene.Picture(World);
    }

    /// <summary>Escape can't stop the loading.</summary>
    protected override void OnBack() { }

    protected override void OnFrame(float seconds)
    {
        if (_way is { IsDone: true })
        {
            TurnBack();
        }

        // The picture appears as soon as it is ready. Until then the screen shows the way to school.
        _picture.Visible = _target is { Version: > 0 };
        _picture.Texture = _target;
        _shows += _load is { HasFailed: false, Progress: >= 1f } ? seconds : 0f;
        float progress = _load is { MayEnter: true, Progress: >= 1f } ? 1f : ((_load?.Progress ?? 0f) * (1f - Last)) + (Last * (1f - MathF.Pow(0.5f, _shows / HalfOfLast)));
        _bar.Value = progress;
        _percent.Text = $"{MathF.Round(progress * 100f)} %";
    }

    private IEnumerable<Wait> Load()
    {
        yield return Wait.Seconds(Pause);
        var people = World.Get<PeopleWorkshop>();
        var avatar = Dresser.LookOf(AvatarStyle.Played.MineToWear());
        people.Ask(avatar);
        _load = World.LoadScene(LoadingScene.LoadingSceneName);
        _load.MayEnter = false;
        yield return Wait.Until(() => _load.HasFailed || _load.Progress >= 1f);
        if (!_load.HasFailed)
        {
            var graphics = World.Get<Graphics>();
            var arrival = graphics.Bring(SeenFirst(_load.Scene!));
            arrival.Share = CardTime;

            // Wait for the player's avatar, so that the map doesn't appear without it.
            yield return Wait.Until(() => arrival.IsReady && (!graphics.HasWindow || people.IsMade(avatar)));
            AudioManagerArchive.Instance.stopBackgroundMusic();
            _load.MayEnter = true;
        }

        yield return Wait.Until(() => _load.HasFailed);
    }

    private void TurnBack()
    {
        Interface.Notice("This place can't be entered right now", Roles.Failure);
        string start = AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN();
        if (LoadingScene.LoadingSceneName != start)
        {
            LoadingScene.LoadingSceneName = start;
            _way = StartRoutine(Load());
        }
    }

    /// <summary>Includes objects behind the player, since most players look round first.</summary>
    private static IEnumerable<MeshRenderer> SeenFirst(Scene scene)
    {
        var spot = scene.Objects.FirstOrDefault(static o => o.Name == "SPAWNING_POINT_PLAYER")?.Transform;
        return scene.Objects.SelectMany(static o => o.Components).OfType<MeshRenderer>().Where(r =>
        {
            var box = r.WorldBounds;
            var way = Vector3.Clamp(spot?.Position ?? default, box.Min, box.Max) - (spot?.Position ?? default);
            return way.Length() < NearMetres;
        });
    }
}
