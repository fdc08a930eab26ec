/*
 * Checks that a figure standing close behind another body keeps its hips still, whatever another
 * player's game reports about it. The constructor enters a scene and puts a led figure, Ben, half
 * a metre behind the player's own avatar, facing her back. The theory feeds Ben's figure with
 * changing reports while the world steps, and measures how far a point at his hips wanders. The
 * second test checks the opposite risk: after being felled and getting up, a figure's arms must
 * still follow what a component writes to them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>What a changed game may tell of somebody who stands right behind another one.</summary>
public sealed class SteadyHipsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly SceneObject _ben;

    public SteadyHipsTests()
    {
        // Set before the scene is entered, since the scene reads its settings from the save while
        // it is built up.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        var ann = Avatar.Own(World)!.Object.Transform;
        // Ben gets the avatar's own rotation and stands 0.5 m against her forward direction, so he
        // looks at her back at close range.
        _ben = World.Spawn("people/girl", ann.Position - (ann.Forward * 0.5f), ann.Rotation);
        _ben.Get<Animator>()!.IsLed = true;
        World.Run(0.5f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Least and most bound the spread of the hips in metres. Rocking reports must leave at most
    /// 0.03 m, while a dance or real steps must still show, so a figure that is simply frozen fails
    /// too. The last four rows swap the avatar for an animal, a zombie or the practice dummy.
    /// </summary>
    [Theory]
    [InlineData("poses", 0f, 0.03f)]
    [InlineData("places", 0f, 0.03f)]
    [InlineData("sizes", 0f, 0.03f)]
    [InlineData("turns", 0f, 0.03f)]
    [InlineData("gestures", 0f, 0.03f)]
    [InlineData("a dance", 0.04f, 1f)]
    [InlineData("a dance that turns", 0.04f, 1f)]
    [InlineData("steps away", 1f, 3f)]
    [InlineData("places", 0f, 0.03f, "pets/DOG", 0.6f)]
    [InlineData("places", 0f, 0.03f, "rides/HORSE/Brown", 1.5f)]
    [InlineData("places", 0f, 0.03f, "ai_zombies/AI_ZombiePrefabAI", 0.5f)]
    [InlineData("places", 0f, 0.03f, PracticeDummy.Tag, 0.5f)]
    public void Nobody_rocks_the_hips_right_behind_somebody_whatever_their_game_tells(string told, float least, float most, string other = "", float far = 0f)
    {
        if (other.Length > 0)
        {
            // The spawned body stands 5 m to Ben's side, away from the avatar in front of him; the
            // dummy is already in the scene. Ben is then set the given distance behind it.
            var body = other == PracticeDummy.Tag ? World.First<PracticeDummy>()!.Middle
                : World.Spawn(other, _ben.Transform.Point(new Vector3(5f, 0f, 0f)), _ben.Transform.Rotation).Transform.Position;
            _ben.Transform.Position = body - (_ben.Transform.Forward * far);
            World.Run(0.5f);
        }

        // Taken after the move above, so that reports are offsets from where Ben now stands and do
        // not add up.
        var (place, turn, movements) = (_ben.Transform.Position, _ben.Transform.Rotation, _ben.Get<Animator>()!);
        var hips = _ben.Get<Skeleton>()!["Hips"]!;
        var seen = new List<Vector3>();
        for (int i = 0; i < 20; i++)
        {
            // A new report comes every 10 frames of 0.03 s, so the direction flips every 0.3 s.
            Tell(i, i % 2 == 0 ? 1f : -1f);
            for (int frame = 0; frame < 10; frame++)
            {
                World.Step(0.03f);
                seen.Add(hips.Point(new Vector3(0f, -0.1f, 0f)));
            }
        }

        // The first 100 of 200 samples are left out, as the figure may still be settling. For
        // "steps away" the rest covers reports 10 to 19, which lie 9 * 0.2 = 1.8 m apart, well
        // inside 1 to 3.
        var later = seen[100..];
        Assert.InRange(later.Max(a => later.Max(b => Vector3.Distance(a, b))), least, most);

        void Tell(int time, float way)
        {
            switch (told)
            {
                case "poses":
                    _ben.GetOrAdd<PoseEditor>().Pelvis = new Vector3(0f, 0.55f, 0.1f * way);
                    break;
                case "places":
                    _ben.Transform.Position = place + (_ben.Transform.Forward * 0.1f * way);
                    break;
                case "sizes":
                    // This one builds on the current scale: 1.3 times, then divided by 1.3, so it
                    // returns to the start every second report.
                    _ben.Transform.LocalScale *= way > 0f ? 1.3f : 1f / 1.3f;
                    break;
                case "turns":
                    _ben.Transform.Rotation = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.2f * way);
                    break;
                case "gestures":
                    movements.Play(way > 0f ? "sit-ground" : "bow");
                    break;
                // Started once; later reports match no case and leave the dance running.
                case "a dance" when time == 0:
                    movements.Play("dance");
                    break;
                case "a dance that turns":
                    _ben.Transform.Rotation = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.03f * way);
                    if (time == 0)
                    {
                        movements.Play("dance");
                    }

                    break;
                case "steps away":
                    _ben.Transform.Position = place - (_ben.Transform.Forward * 0.2f * time);
                    break;
            }
        }
    }

    [Fact]
    public void Who_is_felled_gets_up_laughs_and_goes_on_moves_their_arms_at_once()
    {
        var movements = _ben.Get<Animator>()!;
        foreach (var (state, seconds) in new[] { ("KnockOut", 1.5f), ("MakeRagDoll", 4f), ("GetUp", 0.3f), ("ai/Laugh1", 0.3f), (PersonController.Moving, 0.1f) })
        {
            movements.Play(state);
            World.Run(seconds);
        }

        // Added only after the last state was played, so the count covers just the frames that
        // follow it.
        var (arms, stiff) = (_ben.Add<Waving>(), 0);
        for (int frame = 0; frame < 60; frame++)
        {
            World.Step(0.03f);
            stiff += arms.AreStiff ? 1 : 0;
        }

        Assert.Equal(0, stiff);
    }

    /// <summary>Moves a hand up and down before the hips.</summary>
    private sealed class Waving : Component
    {
        private Quaternion _arm;
        private float _time;

        /// <summary>
        /// Compares what was written with what the bone holds after the frame, so a later overwrite
        /// shows. The absolute value is needed because a quaternion and its negative are the same
        /// turn; 0.9999 allows about 1.6 degrees.
        /// </summary>
        public bool AreStiff => MathF.Abs(Quaternion.Dot(_arm, Bone("RightArm").LocalRotation)) < 0.9999f;

        protected override void OnLateFrame(float seconds)
        {
            _time += seconds;
            _arm = Bone("RightArm").LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, _time);
            // Placed after the arm is turned, so that the turn cannot shift the hand again. Its
            // height swings between -0.13 and 0.03 in the space of the hips.
            Bone("RightHandMiddle1").Position = Bone("Hips").Point(new Vector3(0f, -0.05f + (0.08f * MathF.Sin(_time * 15f)), 0.2f));
        }

        private Transform Bone(string name) => Object.Get<Skeleton>()![name]!;
    }
}
