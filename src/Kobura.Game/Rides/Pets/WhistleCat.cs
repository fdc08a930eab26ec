/*
 * Gives the player a cat that follows, waits on command and carries a camera under a balloon. The
 * whistle and the command to stay don't touch the cat directly: they issue a CatDeed through
 * World.Do, with the same coat and waiting state that Show takes. Show spawns the cat if there is
 * none and otherwise just changes whether it waits. ToggleCamera adds a BalloonView to the main
 * camera for as long as the engagement lasts.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Rides;

/// <summary>The cat of a player, which comes at a whistle. A balloon with a camera is tied to it.</summary>
[PartOf(Home.Avatar)]
public sealed class WhistleCat : AvatarPart
{
    private const string Page = "CAT";

    private const float ArrivalDelaySeconds = 1.5f;

    // Decides where the cat walks beside the player, so that it doesn't bump into the other pets.
    private const int PetNumber = 4;

    /// <summary>
    /// A template without a target. ToggleCamera adds the cat and the steps for beginning and
    /// ending, while the checks use this one.
    /// </summary>
    private static readonly Engagement Looking = new("looks through the cat's camera", Bars.View, Bars.View | Bars.Walking | Bars.Hands) { EndButton = "CANCEL" };

    private static readonly (string, string)[] Keys = [("TurnView", "Look around"), ("MenuCANCEL", "Look with your own eyes")];

    [Listed(Order = -11)]
    private static readonly KeyHints Hints = new(static avatar => Engagements.Of(avatar).Does(Looking) ? Keys : null);

    /// <summary>
    /// A thin string, the balloon above it and the camera. The camera's height comes from
    /// BalloonView, so model and view agree.
    /// </summary>
    private static readonly Prop Balloon = new(static m =>
    {
        m.Rod(Palette.Cream, new Vector3(0f, 0.28f, 0f), new Vector3(0f, 1.9f, 0f), 0.007f, 4);
        m.Paint(Palette.Coral).Ball(new Vector3(0f, 2.05f, 0f), new Vector3(0.13f, 0.165f, 0.13f), 2);
        m.Post(Palette.Metal, 0f, BalloonView.CameraHeightMetres, 0f, 0.1f, 0.08f, 0.13f, 0.02f);
    });

    /// <summary>
    /// Null before the first Show. The cat can also be destroyed while this still refers to it, so
    /// uses check IsDestroyed.
    /// </summary>
    private SceneObject? _cat;

    /// <summary>
    /// Derives the coat from the player's name, so the same name gives the same coat: "Al" sums to
    /// 65 + 108 = 173, which with five coats would be coat 3. An empty name gives 0.
    /// </summary>
    private static int OwnCoat => AllStaticMemberVariable.MP_PLAYERS_USER_NAME.Sum(static c => c) % Pets.Cats.Count;

    /// <summary>
    /// Places a cat without a PetFollower, so it has no owner to walk after.
    /// </summary>
    public static void WaitAtMenu(World world)
    {
        if (EditionHas.SchoolCats)
        {
            Make(world, OwnCoat, new Vector3(-2.4f, Places.Intro.IntroPlan.TerraceHeight, 23.1f), Angles.ToRotation(0f, 75f, 0f));
        }
    }

    /// <summary>
    /// For a cat that is already there the coat has no effect; just its waiting changes.
    /// </summary>
    internal void Show(int coat, bool waits)
    {
        if (_cat is not { IsDestroyed: false })
        {
            // A spot beside the player, in the avatar's own directions. Where navigation is ready,
            // it is moved to a nearby point that can be walked on.
            var at = Transform.Point(new Vector3(1.3f, 0f, -1.4f));
            if (World.Get<Navigation>() is { IsReady: true } ways)
            {
                ways.NearestPoint(at, out at, 2f);
            }

            _cat = Make(World, coat, at, Transform.Rotation);
            _cat.Add(new PetFollower { Owner = Object, Number = PetNumber });
        }

        _cat.Get<PetFollower>()!.Waits = waits;
    }

    protected override void OnStart()
    {
        // Just the player's own avatar calls its cat here, so that other avatars don't send a deed
        // with this player's coat.
        if (IsOwn && EditionHas.SchoolCats)
        {
            StartRoutine(Come());
        }

        IEnumerable<Wait> Come()
        {
            yield return Wait.Seconds(ArrivalDelaySeconds);
            World.Do(new CatDeed(OwnCoat, Waits: false));
        }
    }

    /// <summary>
    /// The cat is an object of its own in the world and wouldn't go with the avatar.
    /// </summary>
    protected override void OnDestroy() => _cat?.Destroy();

    private static SceneObject Make(World world, int coat, Vector3 at, Quaternion turn)
    {
        // Clamps the coat to the list: with five cats, 7 becomes 4 and -1 becomes 0.
        var cat = world.Spawn(Pets.Cats[Math.Clamp(coat, 0, Pets.Cats.Count - 1)], at, turn);
        var balloon = cat.AddChild("SecurityCameraPivot");
        Balloon.Build(balloon);
        balloon.Add<CatBalloon>();
        return cat;
    }

    [MenuAction(Page, "V1")]
    private void Call()
    {
        AudioManagerArchive.Instance.PlayAt("audioHumanWhistle", Transform.Position);
        World.Do(new CatDeed(OwnCoat, Waits: false));
    }

    [MenuAction(Page, "V2")]
    private void Stay()
    {
        AudioManagerArchive.Instance.PlayAt("effect_LightHighPitch", Transform.Position);
        World.Do(new CatDeed(OwnCoat, Waits: true));
    }

    [MenuAction(Page, "V3")]
    private void ToggleCamera()
    {
        // The same action ends the view if it is on. It begins just with a living cat and a main
        // camera.
        if (Engagements.Does(Looking))
        {
            Engagements.End(Looking);
        }
        else if (_cat is { IsDestroyed: false } cat && UIOptions.Instance.mainCamera1?.Object is { } eye)
        {
            Engagements.Begin(Looking with
            {
                With = cat,
                Begins = () => eye.Add(new BalloonView { Cat = cat.Transform }),
                Ends = () => eye.Get<BalloonView>()?.Destroy(),
            });
        }
    }

    /// <summary>
    /// Does nothing while the player isn't looking through the balloon's camera.
    /// </summary>
    [MenuAction(Page, "V4")]
    private void LookAhead() => UIOptions.Instance.mainCamera1?.Object.Get<BalloonView>()?.LookAhead();
}
