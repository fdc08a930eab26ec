/*
 * Lets a turning, pulsing box lie in the world until the player's own avatar comes near. Leave
 * makes the object and attaches the component, OnStart sets its size and angle, and OnFrame
 * animates it and measures the distance. Open then fills the player's Magazine or Paints,
 * depending on the edition, and the box is destroyed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Protocol.Economy;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

/// <summary>A box with paint for the blaster, which a beaten creep or puppet leaves behind.</summary>
public sealed class PaintBox : Component
{
    private const float PickUpMetres = 0.8f;

    private const float TurnDegreesPerSecond = 40f;

    private const float ModelScale = 0.6f;

    private const float ShockPaintChance = 0.12f, FirePaintChance = 0.25f;

    private const int MostBoxes = 50;

    private float _age;

    public static void Leave(World world, Transform by)
    {
        // With 50 boxes about, no more are left. A new one lies 0.01 to 0.2 metres in front of the
        // giver.
        if (world.Live<PaintBox>().Count < MostBoxes
            && ResourceContainer.Instance.Make("AILoot", "getLoot", by.Position + (by.Forward * (0.01f + (world.Random.NextSingle() * 0.19f)))) is { } box)
        {
            box.Maker = null;
            box.Add<PaintBox>();
        }
    }

    protected override void OnStart()
    {
        Transform.LocalScale = new Vector3(ModelScale);
        Transform.Rotation = Angles.ToRotation(0f, 10f + (World.Random.NextSingle() * 190f), 0f);
    }

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        Transform.Rotation *= Angles.ToRotation(0f, TurnDegreesPerSecond * seconds, 0f);
        Transform.LocalScale = new Vector3(ModelScale * (1f + (0.05f * MathF.Sin(_age * 4f))));
        // A box can't be taken in its first half second, even if it appears at the player's feet.
        if (_age > 0.5f && Avatar.Own(World)?.Object is { } player && Vector3.Distance(player.Transform.Position, Transform.Position) < PickUpMetres)
        {
            Open(player);
            Object.Destroy();
        }
    }

    private void Open(SceneObject player)
    {
        string told;
        if (EditionHas.PaintFights)
        {
            int shots = World.Random.Next(20, 70);
            player.Get<Magazine>()!.Add(shots);
            told = $"+{shots} shots";
        }
        else
        {
            int extra = WheelSlot.All.Where(static s => s.Prize == WheelPrize.Paint && Wheels.Has(s.Number)).Sum(static s => s.Amount);
            // Next excludes its upper bound, so this draws 1 to 4. With 3 drawn and 2 extra from
            // the wheel, 5 are added and the text is "+3 +(2) power paint".
            int shots = World.Random.Next(1, 5);
            var paints = player.Get<Paints>()!;
            paints.Add(PaintKind.Power, shots + extra);
            told = extra > 0 ? $"+{shots} +({extra}) power paint" : $"+{shots} power paint";
            float luck = World.Random.NextSingle();
            // One draw decides both questions: below 0.12 gives Shock, from there to 0.37 Fire,
            // and anything higher nothing.
            if (luck < ShockPaintChance + FirePaintChance)
            {
                paints.AddLuckyFind(luck < ShockPaintChance ? PaintKind.Shock : PaintKind.Fire, World.Random.Next(1, 4));
            }
        }

        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
        MotionTextManager.Instance.instentiateTextWithMotion3d(told, player.Transform, 40, MotionTextManager.DoColor.Yellow, doRandom: false);
    }
}
