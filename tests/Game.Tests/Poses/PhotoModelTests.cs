/*
 * Takes students out of a running school as photo models and checks that they hold still, play a
 * movement, rest and return to their day. A model goes through Begin, some seconds to get ready,
 * then Take, Play or Rest in any number, and LetGo at the end. Each test first lets the school run
 * and picks students who are free to walk and talk.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Poses;

public sealed class PhotoModelTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Students_hold_their_pose_for_a_photo_and_then_go_on_with_their_day()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 6;
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(8f);
        var student = world.All<Mind>().First(static m => m.Nature == Nature.Student && Engagements.Of(m.Object).Can(Bars.Walking | Bars.Talking)).Object;
        float size = student.Transform.LocalScale.X;
        var model = student.GetOrAdd<PhotoModel>();
        Assert.True(model.Begin());
        world.Run(4f);
        Assert.True(model.IsOn);

        var pose = KeptPose.Of(Movements.Get("pose-peace")!, 0f);
        model.Take(pose, 7);
        model.Grow(0.2f);
        var stands = student.Transform.Position;

        // A hit of 1000 and thirty seconds of school life must neither move the student nor
        // disturb the pose.
        Life.Of(student)!.Take(new Hit(1000) { Tickles = true });
        world.Run(30f);
        var arm = BodyJoint.Find("RightArm")!;
        var wanted = pose.Known().First(k => k.Joint == arm).Angles;
        // The pose is compared with what the arm really does, allowing one degree between them.
        Assert.True(Vector3.Distance(wanted, student.Get<PoseEditor>()!.TurnOf(arm)) < 1f);
        Assert.Equal((true, 7L), (model.IsStill, model.PoseId));
        Assert.True(Vector3.Distance(stands, student.Transform.Position) < 0.05f);

        model.Play("bow");
        world.Run(6f);
        // A played movement replaces the still pose, so the model counts as on but no longer as
        // still.
        Assert.Equal((false, "bow"), (model.IsStill, student.Get<Animator>()!.StateName()));

        model.Rest();
        world.Run(6f);
        // Resting only goes back to standing; the student remains a model until LetGo.
        Assert.Equal((true, PersonController.MovingState), (model.IsOn, student.Get<Animator>()!.StateName()));

        model.LetGo();
        world.Run(40f);
        // LetGo also undoes Grow, so the size noted before the session must be back exactly.
        Assert.Equal((false, size), (model.IsOn, student.Transform.LocalScale.X));
        Assert.NotNull(student.Get<Mind>()!.CurrentUrge);
        Assert.Equal("bow", model.Last?.AnimationKey);
    }

    [Fact]
    public void Nobody_poses_in_the_place_of_somebody_else()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 6;
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(8f);
        var models = world.All<Mind>().Where(static m => m.Nature == Nature.Student && Engagements.Of(m.Object).Can(Bars.Walking | Bars.Talking))
            .Take(2).Select(static m => m.Object.GetOrAdd<PhotoModel>()).ToArray();
        Assert.All(models, static m => Assert.True(m.Begin()));
        world.Run(4f);

        // Both stand on the same point now, and within a second they have to be moved apart to at
        // least a quarter of a metre.
        models[0].Transform.Position = models[1].Transform.Position;
        world.Run(1f);

        Assert.InRange(Vector3.Distance(models[0].Transform.Position, models[1].Transform.Position), 0.25f, 0.5f);
    }
}
