/*
 * Plays two games against each other and checks which of one game's claims the other lets through.
 * Each test first awaits Meet on MeadowMap, then has a hit or a monster claimed and asserts on
 * World, where Ann's Life is read.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Server.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class LifeClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task Thrown_shoes_dont_hurt_players_who_build()
    {
        await Meet(MeadowMap);
        World.Interface.Open<BuilderScreen>();
        var (life, met) = (Ann.Get<Life>()!, 0);
        life.Met += _ => met++;
        // Waiting for three Met events proves that shoes do reach Ann; without it, full points
        // could just mean that every throw missed.
        await Until(() =>
        {
            // Starts 1.5 units behind Ann and throws along her own forward, so the shoe heads into
            // her back.
            Move(Ann.Transform.Position - (Ann.Transform.Forward * 1.5f));
            Claim("throw shoe", Ann.Transform.Forward);
            return met > 2;
        });
        Assert.Equal(Life.PersonPoints, life.Left);
    }

    [Fact]
    public async Task Another_game_cant_hit_things_that_only_the_players_game_has()
    {
        await Meet(MeadowMap);
        var (bottle, hits) = (World.Create("Bottle").Add<Life>(), 0);
        // Puts the bottle where Ben stands, so distance can't be why no hit counts.
        bottle.Transform.Position = Ben.Transform.Position;
        bottle.Met += _ => hits++;
        await RunFor(2f, () => Claim("swing toy"));
        Assert.Equal(0, hits);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Another_game_cant_bring_monsters_to_a_map_without_them(bool ofRoom)
    {
        await Meet(MeadowMap);
        var bens = BensGame.CreateObject(Monster.Template, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, ofRoom: ofRoom)!;
        // Until the room lists the monster, an empty Live<Monster>() would prove nothing.
        await Until(() => World.Room!.Objects.ContainsKey(bens.Id));
        World.Run(0.1f);
        Assert.Empty(World.Live<Monster>());
        for (byte blow = 1; blow < 4; blow++)
        {
            // Byte 1 goes 1, 2, 3 over the passes, so no state repeats the one before.
            byte[] told = new byte[23];
            (told[0], told[1], told[3], told[7], told[15]) = ((byte)MonsterAct.Attack1, blow, 100, 10, 10);
            BensGame.SetState(bens, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, told);
            await RunFor(0.3f);
            World.Run(2f);
            Assert.Equal(Life.PersonPoints, Ann.Get<Life>()!.Left);
        }
    }
}
