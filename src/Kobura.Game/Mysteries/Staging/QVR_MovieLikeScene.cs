/*
 * Stages one scene at a time: makeIt clears the old one, then starts routines that build the wing
 * and dress the people one after another. A person waits backstage, far below the scene, until the
 * look is visible; Act then sets movement, pose and held thing, brings the person in and repeats
 * the flows. The routines last many frames, so BuildWing and Stage compare the scene number with
 * which they began to the present one, while Act watches whether its person is destroyed. The list
 * of movements in _assets is asked for once and shared by all scenes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Downloads;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Mysteries;

/// <summary>Shows a staged scene with people of the story behind the start menu.</summary>
public sealed class QVR_MovieLikeScene : Component
{
    private const string ArrivalMovementId = "989";

    private const float ServerTimeoutSeconds = 3f;

    private const float MovementRoundSeconds = 9f;

    /// <summary>
    /// Enter tells by height alone whether a person still waits here, with the border at half of
    /// this, -30. So places in a scene must lie above that.
    /// </summary>
    private static readonly Vector3 Backstage = new(0f, -60f, 0f);

    private readonly List<SceneObject> _people = [];
    private Task<ApiReply>? _assets;
    private SceneObject? _wing;

    /// <summary>Number of the present scene; -1 for none.</summary>
    public int cinematicTrailer { get; private set; } = -1;

    public string View => "MYSTERY";

    public bool HasAllPeople { get; private set; }

    /// <summary>
    /// A scene without a wing position has nothing to build and counts as complete at once.
    /// </summary>
    public bool HasPlace => _wing is not null || QVR_MovieLikeSceneCollection.Get(cinematicTrailer).Wing is null;

    /// <summary>Includes people who aren't ready yet.</summary>
    public IReadOnlyList<SceneObject> People => _people;

    public void makeIt(int tmpTrailer)
    {
        if (tmpTrailer == cinematicTrailer)
        {
            return;
        }

        // The number must be set between clearing and starting the routines, because they copy it
        // to notice a later change of scene.
        Clear();
        (cinematicTrailer, HasAllPeople) = (tmpTrailer, false);
        var scene = QVR_MovieLikeSceneCollection.Get(tmpTrailer);
        if (scene.Wing is { } place)
        {
            StartRoutine(BuildWing(place));
        }
        else if (World.Find("CameraMarkers") is { } markers)
        {
            var (at, looksAt) = scene.CameraWaypoints[0];
            // Without a wing, the first camera waypoint goes to the marker named by View, which is
            // added once and moved for later scenes.
            var marker = markers.Find(View) ?? markers.AddChild(View);
            marker.Transform.SetPositionAndRotation(at, Angles.Look(looksAt - at));
        }

        StartRoutine(Stage(scene));
    }

    protected override void OnDestroy() => Clear();

    private void Clear()
    {
        // People destroyed elsewhere stay in the list until now, so they are left out. For the
        // others, destruction also ends the loop in Act.
        foreach (var person in _people.Where(static p => !p.IsDestroyed))
        {
            person.Destroy();
        }

        _people.Clear();
        _wing?.Destroy();
        _wing = null;
    }

    private IEnumerable<Wait> BuildWing(Vector3 place)
    {
        int number = cinematicTrailer;
        yield return Wait.Until(static () => QuessaQvrRemake.IsReady);
        // The wait can outlast the scene. When scenes go 1, 2, 1, a routine of the first visit
        // finds its number again, and the check for null keeps it from building a second wing.
        if (number == cinematicTrailer && _wing is null)
        {
            _wing = World.Create("Willow Wing");
            _wing.Transform.Position = place;
            QuessaQvrRemake.BuildBelow(_wing);
        }
    }

    private IEnumerable<Wait> Stage(MovieNPCs scene)
    {
        int number = cinematicTrailer;
        _assets ??= WebApi.Ask("getAllAssets", null, AllStaticMemberVariable.CALL_URL_QZ(), ServerTimeoutSeconds);
        // ToArray starts the requests for all looks at once; a lazy query would ask for each only
        // when its turn comes.
        var people = scene.jsonMovieNPCs.Select(
            static p => (Record: p, Look: WebApi.Ask("downloadQVRNPCOutfitForWithNPCKey", [new("position", "0"), new("npc_key", p.keyNPC)], null, ServerTimeoutSeconds)))
            .ToArray();
        yield return Wait.For(World.Get<PeopleWorkshop>().Rehearsal);
        foreach (var (record, look) in people)
        {
            yield return Wait.For(look);

            // Even if the look has arrived already, a frame passes between two people, which
            // spreads the work of dressing them.
            yield return Wait.Frame;
            if (number != cinematicTrailer)
            {
                yield break;
            }

            // The reply's first value is the outfit, the second the number of the kept pose. A
            // person without a look is skipped.
            if (LookOf(record.keyNPC, look.Result[0]) is var (name, clothes))
            {
                var person = World.Create(name);
                person.Transform.Position = Backstage;

                (clothes.schoolbag_KEY, clothes.schoolbagLeft_KEY, clothes.schoolbagBack_KEY) = (EquippedKobura.Nothing, EquippedKobura.Nothing, EquippedKobura.Nothing);
                var body = person.Dress(clothes);
                _people.Add(person);
                yield return Wait.Until(() => person.IsDestroyed || body.IsLookVisible);
                if (!person.IsDestroyed)
                {
                    // Act loops as long as the person exists, so waiting for it here would hold
                    // back everyone after.
                    StartRoutine(Act(person, record, look.Result[1]));
                }
            }
        }

        // A routine whose scene was replaced during its last wait adds false here and leaves the
        // new scene's value alone.
        HasAllPeople |= number == cinematicTrailer;
    }

    /// <summary>
    /// The player's record is copied through JSON, since Stage empties the bags in the result and
    /// must not change what the player wears.
    /// </summary>
    private (string Name, EquippedKoburaTransfer Clothes)? LookOf(string key, string outfit) => key == QVRJSONDialogue.Player
        ? Avatar.Own(World)?.Object.Get<Attire>()?.Record is { } own ? (key, Records.FromJson<EquippedKoburaTransfer>(Records.ToJson(own))) : null
        : StoryPeople.Find(key) is { } who ? (who.Name, StoryPeople.Look(who, outfit)) : null;

    /// <param name="kept">Number of the pose that the server has stored with the person's clothes; 0 or empty for none.</param>
    private IEnumerable<Wait> Act(SceneObject person, MovieNPC record, string kept)
    {
        var animator = person.Get<Animator>()!;
        if (record.assetID.Length > 0)
        {
            // A pose uses the same streamed slot as this movement, so the movement has to be
            // finished with loading first; a pose found below then replaces it.
            yield return Wait.Run(PlayServerMovement(animator, record.assetID, record.speed, record.isMirrored));
        }

        // Someone who walks to pointB gets no kept pose. If there is none or fetching it fails,
        // the pose named in the record is tried.
        var own = kept is "" or "0" || record.pointB is not null ? Task.FromResult<KeptPose?>(null) : PoseLibrary.Fetch(kept);
        yield return Wait.For(own);
        if (!person.IsDestroyed && ((own.IsCompletedSuccessfully ? own.Result : null) ?? PoseLibrary.ReadyMadePose(record.pose)) is { } pose)
        {
            HoldPose(animator, pose);
        }

        if (record.resourceLoad.Length > 0 && !person.IsDestroyed)
        {
            person.GetOrAdd<Equipment>().Put("LeftHand", World.Spawn(record.resourceLoad));
        }

        // The first round plays all flows, later ones leave out those on the body layer, so a
        // seated person doesn't sit down anew each time.
        for (bool isNew = true; !person.IsDestroyed; isNew = false)
        {
            float passed = 0f;
            foreach (var flow in record.listCustomFlows)
            {
                // Delays count from the start of the round and must ascend: delays of 1, 3 and 4.5
                // give waits of 1, 2 and 1.5 seconds.
                yield return Wait.Seconds(flow.Delay - passed);
                passed = flow.Delay;
                if (person.IsDestroyed)
                {
                    yield break;
                }

                if (isNew || QVR_AnimatorManager.MyAnimators[flow.animationCustomFlows].Layer != PersonController.Body)
                {
                    QVR_AnimatorManager.Play(animator, flow.animationCustomFlows, flow.AnimSpeed);
                }

                // The person comes in only after the first flow has been started, so that nobody
                // is seen standing idle before it.
                Enter();
            }

            // Brings in people who have no flows and would otherwise stay backstage.
            Enter();
            // Fills the round up to 9 seconds: after a last delay of 4.5, another 4.5 pass. The
            // minimum of 1 keeps a pause after late flows.
            yield return Wait.Seconds(MathF.Max(1f, MovementRoundSeconds - passed));
        }

        void Enter()
        {
            // Whoever has entered is left alone; entering again would throw a walking person back
            // to the start.
            if (person.Transform.Position.Y > Backstage.Y / 2f)
            {
                return;
            }

            person.Transform.SetPositionAndRotation(record.Place, Angles.ToRotation(0f, record.TurnDegrees, 0f));
            if (record.pointB is { } there)
            {
                person.Add<QVR_PlotCreatorMoveAtoB>(w => (w.pointB, w.speed, w.Arrived) = (there, record.speedMove, () => StartRoutine(PlayServerMovement(animator, ArrivalMovementId, 1f, false))));
            }
        }
    }

    private static void HoldPose(Animator animator, KeptPose pose)
    {
        // The pose is put in at time 0 only and the clip loops, so the person holds still on the
        // same path that streamed movements use.
        var clip = new Clip("Pose", loops: true) { Length = 1f };
        pose.AddTo(clip, 0f);
        Play(animator, clip, 1f);
    }

    private IEnumerable<Wait> PlayServerMovement(Animator animator, string id, float speed, bool isMirrored)
    {
        // Stage sets _assets before it starts Act, so it isn't null here.
        yield return Wait.For(_assets!);
        if (Records.TryFromJson<JSONStreamingAssets>(_assets!.Result.Text)?.jsonStreamingAssets?.Find(a => a.id == id) is not { } asset)
        {
            yield break;
        }

        var got = StreamingAssets.Get(asset);
        yield return Wait.For(got);
        if (got is { IsCompletedSuccessfully: true, Result: { } file } && MovementBundle.Read(id, file) is { } clip && !animator.Object.IsDestroyed)
        {
            Play(animator, isMirrored ? clip.Mirrored() : clip, speed);
        }
    }

    private static void Play(Animator animator, Clip clip, float speed)
    {
        // Movements and held poses share this one slot, so the latest call replaces what ran
        // before.
        animator.Override(PersonController.StreamedSlot, clip);
        animator.SetFloat("Stream/AnimSpeed", speed);
        animator.SetBool("Stream/Anim", true);
        animator.Play(PersonController.StreamedState);
    }
}
