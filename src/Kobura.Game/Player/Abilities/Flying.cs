using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Lets an avatar fly: up and down by the menu or by the keys for jumping and crawling, and down to the ground to land.</summary>
[PartOf(Home.Avatar)]
public sealed class Flying : AvatarPart
{
    public static readonly Engagement Kind = new("flies", Bars.Walking | Bars.Posture, Bars.Posture | Bars.Talking);

    private const string Page = "FLY";
    private const float Lift = 100f;
    private const float Drop = 130f;

    // Pushes fade while there is nothing to stand on.
    private const float Air = 1.6f;

    /// <summary>Whether nothing keeps the avatar on the ground here.</summary>
    public bool IsAllowed => HasWings && World.Get<HouseRules>().WhyNot(Customs.Flying) is null;

    private bool HasWings => AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV || Object.Get<Attire>()?.Record["WING"] != EquippedKobura.Nothing;

    /// <summary>Takes off; who flies already rises.</summary>
    [MenuAction("MORE", "V1", Custom = Customs.Flying)]
    [MenuAction(Page + "/ground", "V4", Custom = Customs.Flying)]
    [MenuAction(Page, "V4", Custom = Customs.Flying)]
    public void Rise()
    {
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
            Engagements.End(TriggerSwimming.Kind);
            Engagements.Begin(Kind with { Begins = TakeOff, Ends = ComeDown });
        }
    }

    [MenuAction(Page, "V3")]
    public void Sink()
    {
        if (Body is { m_Flying: true, m_Capsule: { } body })
        {
            body.Push(body.Transform.Up * -Drop);
        }
    }

    /// <summary>Lets gravity have the avatar again.</summary>
    [MenuAction(Page, "V1")]
    public void Land() => Engagements.End(Kind);

    private void TakeOff()
    {
        Body.m_Flying = true;
        if (Body.m_Capsule is { } body)
        {
            (body.UsesGravity, body.Damping) = (false, Air);
        }

        Soar();
        ShowPage();
    }

    private void ShowPage()
    {
        if (IsOwn && ActionMenu.Exists && ActionMenu.Instance.Page.Key != Page)
        {
            ActionMenu.Instance.Enter(Page);
        }
    }

    private void Soar()
    {
        Body.m_Capsule?.Push(Transform.Up * Lift);
        Body.setAnimationStateRAW("ai/flyingUp", true);
    }

    private void ComeDown()
    {
        Body.m_Flying = false;
        if (Body.m_Capsule is { } body)
        {
            (body.UsesGravity, body.Damping) = (true, 0f);
        }

        if (IsOwn && ActionMenu.Exists && ActionMenu.Instance.Page.Key == Page)
        {
            ActionMenu.Instance.Enter("MORE");
        }
    }
}
