/*
 * Lets an avatar fly as an engagement: Rise takes off or pushes up, Sink pushes down and Land ends
 * the flight. TakeOff and ComeDown run at its start and end; they switch the flight flag, gravity
 * and damping, and must undo each other. Push limits the speed of both directions. For the
 * player's own avatar, the menu follows the flight and OnLateFrame marks the ground below with a
 * ring.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Flying : AvatarPart
{
    public static readonly Engagement Kind = new("flies", Bars.Walking | Bars.Posture, Bars.Posture | Bars.Talking);

    private const string Page = "FLY";

    private const float LiftNewtonSeconds = 100f;

    private const float DropNewtonSeconds = 130f;

    private const float MostPushMetresPerSecond = 4.5f;

    private const float LeastMarkMetres = 1.2f, MarkSearchMetres = 90f, SmallMarkMetres = 4f;

    /// <summary>
    /// A ring of 28 straight rods with a radius of 0.42 m. The end of the last rod is a full turn
    /// from the start of the first, which closes the ring.
    /// </summary>
    private static readonly Prop Ring = new(static m =>
    {
        const int Parts = 28;
        for (int i = 0; i < Parts; i++)
        {
            m.Paint(Palette.Lamp, Finish.Glow).Rod(On(i), On(i + 1), 0.03f, 5);
        }

        static Vector3 On(int part)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.Tau / Parts);
            return new Vector3(sin, 0f, cos) * 0.42f;
        }
    });

    private SceneObject? _landingMark;

    private const float AirDampingPerSecond = 1.6f;

    public bool IsAllowed => HasWings && World.Get<HouseRules>().WhyNot(Customs.Flying) is null;

    private bool HasWings => EditionHas.FlyingWithoutWings || Object.Get<Attire>()?.Record["WING"] != EquippedKobura.Nothing;

    [MenuAction("MORE", "V1", Custom = Customs.Flying)]
    [MenuAction(Page + "/ground", "V4", Custom = Customs.Flying)]
    [MenuAction(Page, "V4", Custom = Customs.Flying, Repeats = true)]
    public void Rise()
    {
        // The house rules are asked at each push, so a new ban also stops climbing in mid-air.
        // Wings are checked at take-off only.
        if (World.Get<HouseRules>().WhyNot(Customs.Flying) is { } refusal)
        {
            Tell(refusal);
            return;
        }

        if (Engagements.Does(Kind))
        {
            Soar();
            ShowPage();
        }
        else if (!HasWings)
        {
            Tell("You need wings to fly");
        }
        else
        {
            // Ends swimming first, so that the avatar can take off from the water.
            Engagements.End(TriggerSwimming.Kind);
            Engagements.Begin(Kind with { Begins = TakeOff, Ends = ComeDown });
        }
    }

    [MenuAction(Page, "V3", Repeats = true)]
    public void Sink()
    {
        if (Body.m_Flying)
        {
            Push(-DropNewtonSeconds);
        }
    }

    [MenuAction(Page, "V1")]
    public void Land() => Engagements.End(Kind);

    protected override void OnLateFrame(float seconds)
    {
        if (!IsOwn || !Body.m_Flying)
        {
            RemoveLandingMark();
            return;
        }

        // Leaves out the layers of people, so the ray does not end at the flyer's own body. With
        // no ground within 90 m the result is false, as it is close above the ground.
        bool isHigh = World.Get<PhysicsWorld>().Raycast(
            Transform.Position, -Transform.Up, out var ground, MarkSearchMetres,
            Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc))
            && ground.Distance > LeastMarkMetres;
        // The ring is made once per flight; near the ground it is only hidden.
        if (isHigh && _landingMark is null)
        {
            Ring.Build(_landingMark = World.Create("Landing"));
        }

        if (_landingMark is { } landing)
        {
            landing.ActiveSelf = isHigh;
            // Without the gap of 4 cm the ring would flicker inside the surface.
            landing.Transform.SetPositionAndRotation(ground.Point + (ground.Normal * 0.04f), Angles.Between(Vector3.UnitY, ground.Normal));

            // Grows with the height so that it stays visible from above: normal size up to 4 m,
            // three times at 12 m, and six times from 24 m on.
            landing.Transform.LocalScale = Vector3.One * Math.Clamp(ground.Distance / SmallMarkMetres, 1f, 6f);
        }
    }

    protected override void OnDestroy() => RemoveLandingMark();

    private void RemoveLandingMark()
    {
        _landingMark?.Destroy();
        _landingMark = null;
    }

    private void TakeOff()
    {
        Body.m_Flying = true;
        // Without gravity nothing else would slow the body, so the damping lets each push die away
        // into hovering.
        if (Body.m_Capsule is { } body)
        {
            (body.UsesGravity, body.DampingPerSecond) = (false, AirDampingPerSecond);
        }

        Soar();
        ShowPage();
    }

    private void ShowPage()
    {
        // Entering the page only when another one shows avoids opening it anew at each repeated
        // push.
        if (IsOwn && ActionMenu.Exists && ActionMenu.Instance.Page.Key != Page)
        {
            ActionMenu.Instance.Enter(Page);
        }
    }

    private void Soar()
    {
        Push(LiftNewtonSeconds);
        Body.setAnimationStateRAW("ai/flyingUp", true);
    }

    /// <summary>
    /// Gives no more than the impulse that is missing to the top speed. A body of 50 kg at rest
    /// gets the full 100 and rises at 2 m/s; at 4 m/s it gets 0.5 * 50 = 25, and from 4.5 m/s on
    /// nothing.
    /// </summary>
    private void Push(float impulse)
    {
        if (Body.m_Capsule is { } body)
        {
            // The direction carries the sign, so the amount below is never negative.
            var way = Transform.Up * MathF.Sign(impulse);
            float missing = MostPushMetresPerSecond - Vector3.Dot(body.ExtraVelocity, way);
            body.Push(way * Math.Clamp(missing * body.Mass, 0f, MathF.Abs(impulse)));
        }
    }

    private void ComeDown()
    {
        Body.m_Flying = false;
        if (Body.m_Capsule is { } body)
        {
            (body.UsesGravity, body.DampingPerSecond) = (true, 0f);
        }

        // Leaves the menu alone if the player has already gone to another page.
        if (IsOwn && ActionMenu.Exists && ActionMenu.Instance.Page.Key == Page)
        {
            ActionMenu.Instance.Enter("MORE");
        }
    }
}
