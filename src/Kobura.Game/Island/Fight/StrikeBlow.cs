/*
 * Carries one sword blow to the room. Happen first checks the message and drops it whole if a
 * value is out of range; then it shows the slash, plays the sounds and takes life from each listed
 * monster that is still unbeaten and near enough.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Stage.Interface;

namespace Kobura.Game.Island;

/// <param name="Blow">Index in <see cref="SwordBlow.All"/>.</param>
/// <param name="Hits">For each monster its number and the damage.</param>
[Deed("strike blow", PauseSeconds = 0.2f)]
public sealed record StrikeBlow(int Blow, int[] Hits, int Color, int Size) : RoomDeed
{
    private const float LagMetres = 4f;

    /// <summary>
    /// Counts single numbers, not pairs: 64 leave room for 32 monsters.
    /// </summary>
    private const int MostHitNumbers = 64;

    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } avatar || Blow < 0 || Blow >= SwordBlow.All.Count || Hits.Length > MostHitNumbers || !Enum.IsDefined((MotionTextManager.DoColor)Color))
        {
            return;
        }

        var fighter = avatar.Object;
        SwordSlash.Show(fighter, Blow);
        FightSounds.PlayAt(SwordBlow.All[Blow].Sound, fighter.Transform.Position);
        FightSounds.PlayLater(avatar, SwordBlow.All[Blow].FollowUpSounds);
        long most = fighter.Get<Fighter>()!.MostDamage;

        // Cuts the flat list into pairs and keeps the first one for each monster: 7, 120, 9, 80,
        // 7, 50, 3 gives 120 to monster 7 and 80 to monster 9. The second pair for 7 and the lone
        // 3 drop out.
        foreach (int[] hit in Hits.Chunk(2).Where(static h => h.Length == 2).DistinctBy(static h => h[0]))
        {
            // Positions of other players may lag behind, so their blows get 4 m beyond the reach,
            // one's own only 0.5 m.
            if (by.World.All<Monster>().FirstOrDefault(m => m.Number == hit[0]) is { IsBeaten: false } monster
                && Acts.IsNear(monster.Transform.Position, fighter.Transform.Position, Swordplay.ReachMetres + (by.IsMe ? 0.5f : LagMetres)))
            {
                monster.Burst();
                // Damage from others is capped at what their fighter can deal at most; one's own
                // is only kept from being negative.
                monster.Life.Take(new Hit(Math.Clamp(hit[1], 0, by.IsMe ? int.MaxValue : most), fighter)
                {
                    Tickles = true, Color = (MotionTextManager.DoColor)Color, NumberSize = Math.Clamp(Size, 20, 300),
                });
            }
        }
    }
}
