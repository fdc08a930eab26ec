/*
 * Plays the whole hunt for the golden dragon in one test: taking the eggs, restarting, calling the
 * dragon and reporting the unlock to the server. The steps can't be reordered, because the save,
 * the outbox and the static account fields carry state from each to the next. Local functions find
 * the eggs that are left and take them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class DragonEggTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Eight_golden_eggs_earn_a_golden_dragon_even_if_the_server_hears_of_it_later()
    {
        var world = _game.World;
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann", accountNumber = 5 };
        world.Catalogue.AddScene(AllStaticMemberVariable.SCENE_GIRL_QZ, static scene =>
        {
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 10f), new Vector3(90f, 1f, 60f)));
            MapEntry.AddTo(scene);
            return [];
        });
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Assert.True(world.RunUntil(() => Gold().Length == 8));

        // Takes seven of the eight, so that the place of the single one left can be compared after
        // the restart.
        Take(Gold()[..7]);
        world.Run(0.1f);
        string last = $"{Gold().Single().Transform.Position}";
        SaveGame.Instance.Load();
        world.EnterScene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Assert.True(world.RunUntil(() => Gold().Length > 0));
        // Waits two seconds more, so that eggs which wrongly came back would make Single fail.
        world.Run(2f);
        Assert.Equal(last, $"{Gold().Single().Transform.Position}");
        var caller = Avatar.Own(world)!.Object.Get<RideCaller>()!;
        var dragon = RideKind.All.First(static k => k.Key == "DRAGON");
        var gold = dragon.Coats.First(static c => c.Title == "Gold");
        // With seven eggs taken the call is still refused with null.
        Assert.Null(caller.Call(dragon, gold));

        Take(Gold());

        // No reply to unlockDragon is set yet, so the message waits here, while the dragon can
        // already be called below.
        Assert.True(Outbox.Instance.Contains("unlockDragon", "Gold"));
        world.Run(3f);
        Assert.NotNull(QuestManager.Instance.Visited?.TargetObject?.Get<Stable>());
        Avatar.Own(world)!.Transform.Position = new Vector3(0f, 0f, 20f);
        world.Run(0.5f);
        Assert.NotNull(caller.Call(dragon, gold));
        Assert.Null(QuestManager.Instance.Visited);
        // Only the gold coat was earned; the red one stays refused.
        Assert.Null(caller.Call(dragon, dragon.Coats.First(static c => c.Title == "Red")));

        // Each account has its own outbox.
        _game.Web.Replies["unlockDragon"] = "OK";
        AllStaticMemberVariable.basicUser.accountNumber = 6;
        world.EnterScene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
        world.Run(40f, 0.1f);
        Assert.Empty(Outbox.Instance.Messages);
        AllStaticMemberVariable.basicUser.accountNumber = 5;
        world.EnterScene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
        // The flag shows that account 5's waiting message got its OK, after which its outbox must
        // be empty.
        Assert.True(world.RunUntil(static () => AllStaticMemberVariable.DRAGONS.dragon_gold, 40f));
        Assert.Empty(Outbox.Instance.Messages);

        // Searches anew at each call, so taken eggs drop out of the result.
        SceneObject[] Gold() => [.. world.FindAllTagged("DRAGON_EGG").Where(static e => e.Name.StartsWith("Gold"))];

        void Take(SceneObject[] eggs)
        {
            foreach (var egg in eggs)
            {
                Avatar.Own(world)!.Transform.Position = egg.Transform.Position;
                Doors.All<Prompt>().First(static p => p.Key == "DRAGON_EGG").Act(null!, egg);
            }
        }
    }
}
