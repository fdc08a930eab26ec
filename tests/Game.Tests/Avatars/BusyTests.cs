/*
 * Checks which activities of an avatar can go on together and that no hasty mixture of them leaves
 * it stuck. Activities holds a way to begin each one and a way to see whether it is on. The first
 * test runs through ordered pairs and compares them with a table of expectations, the second one
 * begins activities at random and then lets the avatar walk. Both call Enter before each trial,
 * which gives them a fresh hall.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Avatars;

public sealed class BusyTests : IDisposable
{
    private const float FrameSeconds = 0.04f;

    /// <summary>
    /// Begin may take several steps: aiming and cleaning need the tool in the hand before the hands
    /// are used, while wielding is on as soon as a tool for swinging is held. The avatar is looked
    /// up at each call, so the table outlives a change of scene.
    /// </summary>
    private static readonly Dictionary<string, (Action Begin, Func<bool> IsOn)> Activities = new()
    {
        ["sits"] = (static () => Get<Sitter>().SitDown(World.First<Seat>()!), static () => Body.m_SitPose1),
        ["crawls"] = (static () => Get<Crawling>().Toggle(), static () => Body.m_Crawling),
        ["flies"] = (static () => Get<Flying>().Rise(), static () => Body.m_Flying),
        ["pushes"] = (static () => Body.pushShoppingCart(SpawnNear("loose/cart")), static () => Body.m_ShoppingCart),
        ["carries"] = (static () => Body.pickUpItem(SpawnNear("loose/parcel").Transform), static () => Body.HeldThing is not null),
        ["wields"] = (static () => Take("loose/sword"), static () => Get<ToolBelt>().InHand?.Use == ToolUse.Swing),
        ["aims"] = (static () => { Take("loose/blaster"); Get<Hands>().Use(); }, static () => Body.m_CrossbowAim),
        ["cleans"] = (static () => { Take("loose/sponge"); Get<Hands>().Use(); }, static () => Body.m_CleaningWithSponge),
        ["plays"] = (static () => Rows("UTIL_LVL5", "V1").First(static r => r.Text == "Guitar").Use(), static () => Engagements.Own!.Object.Get<Hands>()!.ActiveThing is Musician),
        ["phones"] = (static () => Eye.View = CameraView.Phone, static () => Eye.View == CameraView.Phone),
        ["freezes"] = (static () => Body.Object.GetOrAdd<PoseEditor>().Freeze(), static () => Get<PoseEditor>().IsStill),
    };

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    /// <summary>
    /// The test framework makes a new object for each case, so each case has a world of its own.
    /// The hall must be in the catalogue before Enter asks for it.
    /// </summary>
    public BusyTests()
    {
        _game.World.Catalogue.AddScene("hall", static scene =>
        {
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f)));
            scene.Add("chair", new Vector3(1f, 0.45f, 0f)).Add<Seat>();
            MapEntry.AddTo(scene);
            return [];
        });
    }

    private static World World => Body.World;

    private static ThirdPersonCharacter Body => UIOptions.Instance.thirdPersonCharacter!;

    private static FollowCamera Eye => UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;

    public void Dispose() => _game.Dispose();

    /// <param name="goesWith">Second activities during which the first one goes on.</param>
    /// <param name="refused">Second activities that can't begin during the first one.</param>
    [Theory]
    [InlineData("sits", "carries wields aims cleans plays phones freezes", "aims cleans")]
    [InlineData("crawls", "freezes")]
    [InlineData("flies", "crawls carries wields aims cleans plays phones freezes", "crawls cleans")]
    [InlineData("pushes", "freezes")]
    [InlineData("carries", "flies freezes")]
    [InlineData("wields", "flies phones freezes")]
    [InlineData("aims", "flies freezes")]
    [InlineData("cleans", "phones freezes")]
    [InlineData("plays", "flies freezes")]
    [InlineData("phones", "flies wields cleans freezes")]
    [InlineData("freezes", "")]
    public void A_new_activity_ends_those_that_it_cannot_go_with(string first, string goesWith, string refused = "")
    {
        // The order of a pair matters: flying goes on when carrying begins, and carrying goes on
        // when flying begins, but sitting goes on under carrying while carrying ends when the
        // avatar sits down.
        foreach (string second in Activities.Keys.Where(k => k != first))
        {
            Enter();
            Activities[first].Begin();
            World.Run(1.2f, FrameSeconds);
            // Makes sure that the first activity really began. Otherwise its absence later on
            // would say nothing about the second one.
            Assert.True(Activities[first].IsOn(), first);
            Activities[second].Begin();
            World.Run(2f, FrameSeconds);
            // The name is on both sides merely to show the pair in a failure message. For sitting
            // and then aiming the expected values are True and False, as sitting goes on and
            // aiming is refused. For sitting and then crawling they are False and True.
            Assert.Equal((second, goesWith.Split(' ').Contains(second), !refused.Split(' ').Contains(second)), (second, Activities[first].IsOn(), Activities[second].IsOn()));
        }
    }

    [Fact]
    public void However_hastily_a_player_changes_activities_the_avatar_can_walk_afterwards()
    {
        // The fixed seed repeats the same sequences in each run. It is shared by the rounds, so
        // each round goes on with other numbers.
        var dice = new Random(5);
        for (int round = 0; round < 12; round++)
        {
            Enter();
            var done = new List<string>();
            for (int i = 0; i < 12; i++)
            {
                done.Add(Activities.Keys.ElementAt(dice.Next(Activities.Count)));
                Activities[done[^1]].Begin();
                // Pauses stay below 0.7 s, less than the 1.2 s that the pair test grants, so
                // activities are also interrupted while they are still beginning.
                World.Run(dice.NextSingle() * 0.7f, FrameSeconds);
            }

            Engagements.Own!.EndAll();
            // Ending can take time, for instance to stand up, so the avatar gets 3 s before it is
            // examined.
            World.Run(3f, FrameSeconds);
            Assert.All(Activities, a => Assert.False(a.Value.IsOn(), $"{a.Key} after {string.Join(", ", done)}"));
            var from = Body.Transform.Position;
            World.Input.Press(Key.S);
            World.Run(1f, FrameSeconds);
            World.Input.Release(Key.S);
            // Distance alone would also be covered by an avatar that falls or floats, hence the
            // question whether it is on the ground.
            Assert.True(Vector3.Distance(from, Body.Transform.Position) > 0.5f && Body.m_IsGrounded, $"stands after {string.Join(", ", done)}");
        }
    }

    /// <summary>
    /// Runs ten frames of 0.04 s after the entry, so that the new avatar is set up before a test
    /// acts on it.
    /// </summary>
    private void Enter()
    {
        _game.World.EnterScene("hall");
        _game.World.Run(0.4f, FrameSeconds);
    }

    private static T Get<T>()
        where T : Component, new() => Body.Object.GetOrAdd<T>();

    private static SceneObject SpawnNear(string thing) => World.Spawn(thing, Body.Transform.Position + new Vector3(0f, 0.2f, 0.8f));

    private static void Take(string tool)
    {
        Get<ToolBelt>().PickUp(SpawnNear(tool));
        Get<ToolBelt>().TakeNext();
    }

    private static IReadOnlyList<ActionRow> Rows(string page, string button)
    {
        // A list may still be open from an activity begun earlier in the same round.
        ActionMenu.Instance.CloseList();
        ActionMenu.Instance.Enter(page);
        ActionMenu.Instance.Press(button);
        return ActionMenu.Instance.Bar.List.Entries;
    }
}
