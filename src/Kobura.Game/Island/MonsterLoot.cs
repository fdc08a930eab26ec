/*
 * Runs the loot that a monster leaves behind: it turns and bobs in place until the player comes
 * close, and then gives its reward. Leave creates the object and sets its kind and level, OnStart
 * shows the model for that kind, and OnFrame calls Take when the player steps into reach. Life and
 * strength are granted on the spot, while gold and chests go through Ask and pay out only when the
 * reply is good. A chest can also be opened through the prompt, and stays for a while as an open
 * chest instead of vanishing. The flag _isAsking keeps both ways in from sending a second request
 * while one is running.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Economy.Bag;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Island;

/// <summary>Each player has their own loot.</summary>
public sealed class MonsterLoot : Component
{
    private const string Tag = "VW/TreasureLoot";

    private const int MostLootAtOnce = 200;

    private const float PickUpMetres = 1f, TurnDegreesPerSecond = 50f, OpenChestSeconds = 20f;

    /// <summary>
    /// Offered for closed chests only. The empty text covers other kinds, opened chests and a
    /// request still under way. The action relies on the player having an avatar in the world.
    /// </summary>
    [Listed]
    private static readonly Prompt OpenIt = new(
        Tag, static (_, it) => it.Get<MonsterLoot>() is { Kind: LootKind.Chest, IsOpen: false, _isAsking: false } ? "Open" : "",
        static (_, it) => it.Get<MonsterLoot>()!.Take(Avatar.Own(it.World)!.Object))
    {
        RangeMetres = 2.4f, MiddleHeightMetres = 0.3f, CostBonus = 1f,
    };

    /// <summary>
    /// Shows the message that comes back for the chest request which TakeAlong puts in the outbox.
    /// </summary>
    [Listed]
    private static readonly OutboxAnswer ChestAnswer = new("generateItemV2", static (world, _, reply) => world.Interface.Notice(reply.Message));

    private static readonly Dictionary<LootKind, string> Models = new()
    {
        [LootKind.Gold] = "VW_LOOT/GOLD", [LootKind.Life] = "VW_LOOT/HEAL_NOW", [LootKind.Strength] = "VW_LOOT/DMG_UP_NOW", [LootKind.Chest] = "VW_LOOT/LOOT_ANY",
    };

    private SceneObject _model = null!;

    private SceneObject? _chestMark;

    private float _age;
    /// <summary>
    /// _isIn remembers whether the player was in reach on the last frame. Take runs only on the
    /// change from out to in, so a failed request is not sent again on each frame while the player
    /// stands there.
    /// </summary>
    private bool _isIn, _isAsking;

    public LootKind Kind { get; private set; }

    public bool IsOpen { get; private set; }

    private int Level { get; set; }

    private ExtraParam[] LevelField => [new("monsterLevel", Level.ToString(CultureInfo.InvariantCulture))];

    public static void Leave(World world, Vector3 at, int level)
    {
        // Only this random drop obeys the limit. The overload that is given a kind creates its
        // loot regardless.
        if (world.Live<MonsterLoot>().Count >= MostLootAtOnce)
        {
            return;
        }

        // With the chest boost on, the drop is a chest. Otherwise, out of ten equal draws, two
        // give life, one strength, one a chest and the remaining six gold.
        var kind = world.Get<Boosts>().IsOn(Boost.Chests) ? LootKind.Chest : world.Random.Next(10) switch
        {
            0 or 3 => LootKind.Life,
            1 => LootKind.Strength,
            9 => LootKind.Chest,
            _ => LootKind.Gold,
        };
        Leave(world, at, level, kind);
    }

    public static MonsterLoot Leave(World world, Vector3 at, int level, LootKind kind)
    {
        var it = world.Create("Loot");
        (it.Transform.Position, it.Tag, it.Maker) = (at, Tag, null);
        // Kind has to be set by the time OnStart runs, because the model is looked up by it.
        return it.Add<MonsterLoot>(l => (l.Kind, l.Level) = (kind, level));
    }

    /// <summary>
    /// Requests the reward of an unopened chest without showing it open or removing it. A chest
    /// whose own request is running is passed over, as it would otherwise be asked for twice.
    /// </summary>
    internal void TakeAlong()
    {
        if (Kind == LootKind.Chest && !IsOpen && !_isAsking)
        {
            Outbox.Instance.Send("generateItemV2", LevelField);
        }
    }

    protected override void OnStart()
    {
        _model = Show(Models[Kind]);
        _chestMark = Kind == LootKind.Chest ? Show("VW_LOOT/MARK") : null;
    }

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        // In a chest only the mark above it moves. Once Open has cleared the mark, nothing turns
        // any more. The height swings between 0.30 and 0.40.
        if ((Kind == LootKind.Chest ? _chestMark : _model)?.Transform is { } turning)
        {
            turning.Rotation *= Angles.ToRotation(0f, TurnDegreesPerSecond * seconds, 0f);
            turning.LocalPosition = new Vector3(0f, 0.35f + (0.05f * MathF.Sin(_age * 3f)), 0f);
        }

        // Loot younger than 0.6 seconds can't be picked up by walking, so a drop at the player's
        // feet is seen first. Players whose life is out collect nothing.
        bool isIn = !IsOpen && _age > 0.6f && Avatar.Own(World) is { } own && !own.Object.Get<Life>()!.IsOut && Acts.IsNear(own.Transform.Position, Transform.Position, PickUpMetres);
        if (isIn && !_isAsking && !_isIn)
        {
            Take(Avatar.Own(World)!.Object);
        }

        _isIn = isIn;
    }

    private void Take(SceneObject player)
    {
        switch (Kind)
        {
            case LootKind.Life:
                // The upper bound is exclusive, so this gives 20 to 39 points. The strength factor
                // below is 2 or 3 for the same reason.
                int points = World.Random.Next(20, 40);
                var life = player.Get<Life>()!;
                life.Heal(points);
                Finish("Power_up", $"+{points} life", MotionTextManager.DoColor.Green);
                break;
            case LootKind.Strength:
                int times = World.Random.Next(2, 4);
                World.Get<Boosts>().BeginFound(times);
                Finish("Power_up", $"x{times} strength for 20 seconds", MotionTextManager.DoColor.Blue);
                break;
            case LootKind.Gold:
                Ask("addGold", reply =>
                {
                    Finish("Coins_03", $"+{reply[1]} gold", MotionTextManager.DoColor.Yellow);
                    World.Get<Figure>().Refresh(World.First<Invasion>()!);
                });
                break;
            case LootKind.Chest:
                Ask("generateItemV2", reply => Open(reply.Message));
                break;
        }
    }

    private void Ask(string action, Action<ApiReply> given)
    {
        _isAsking = true;
        WebApi.Ask(this, action, LevelField, reply =>
        {
            // Cleared for good and bad replies alike, so that after a failure the loot can be
            // tried again.
            _isAsking = false;
            if (reply.IsOk)
            {
                given(reply);
            }
            else
            {
                World.First<Invasion>()?.TellTrouble(reply);
            }
        });
    }

    private void Open(string found)
    {
        // From here on the prompt, OnFrame and TakeAlong all pass this chest over, so it pays out
        // once although it stays visible.
        IsOpen = true;
        _chestMark!.Destroy();
        _chestMark = null;
        _model.Destroy();
        _model = Show("VW_LOOT/LOOT_ANY_OPEN");
        AudioManagerArchive.Instance.Play(FightSounds.Folder + "TreasureChestSound_01");
        World.Spawn("Splatter Items/STAR_SPLATTER", Transform.Position + (Transform.Up * 0.5f)).Destroy(3f);
        World.Interface.Notice(found, Roles.Success);

        // The bag opens only when no invasion is on and the player isn't fighting. A player
        // without Swordplay counts as being at peace, since the pattern fails only on an explicit
        // false.
        if (World.First<Invasion>() is not { IsOn: true } && Avatar.Own(World)?.Object.Get<Swordplay>() is not { IsAtPeace: false })
        {
            Avatar.Own(World)?.Object.Get<Swordplay>()?.StopFighting();
            BagMenu.Show(World);
        }

        Object.Destroy(OpenChestSeconds);
    }

    private void Finish(string sound, string text, MotionTextManager.DoColor color)
    {
        AudioManagerArchive.Instance.Play(FightSounds.Folder + sound);
        MotionTextManager.Instance.instentiateTextWithMotion2D(text, color, SILENT_MODE: false, 40);
        Object.Destroy();
    }

    private SceneObject Show(string model)
    {
        // The model spawns at the default position and keeps that as its local position, so it
        // ends up exactly on the loot.
        var it = World.Spawn(model, default);
        it.Transform.SetParent(Transform, keepWorld: false);
        return it;
    }
}
