using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>Lets a girl stop and stand as for a picture. After a while she goes on with what she did.</summary>
public sealed class Poser : Component
{
    private const float Patience = 20f;
    private const float Standing = 0.1f;

    public static readonly Engagement Kind = new("poses", Bars.Walking, Bars.Walking | Bars.Posture | Bars.Talking);

    private static readonly string[] Poses = ["pose-peace", "pose-heart", "pose-wink", "pose-hero", "pose-cheeks", "pose-book", "pose-magic", "pose-thumb"];

    private int _next;
    private bool _isDue;
    private float _left;

    private int Layer => Object.Get<Sitter>()?.IsSeated == true ? PersonController.Arms : PersonController.Body;

    /// <summary>Takes the next pose as soon as she stands. Who sits does it with the arms alone.</summary>
    public void Next()
    {
        var engagements = Engagements.Of(Object);
        if (engagements.Does(Kind) || engagements.Begin(Kind with { Ends = Relax }))
        {
            (_isDue, _left) = (true, Patience);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_left <= 0f)
        {
            return;
        }

        _left -= seconds;
        if (_left <= 0f)
        {
            Engagements.Of(Object).End(Kind);
        }
        else if (_isDue && Object.Get<Animator>() is { } animator && animator.GetFloat(PaceMeter.Pace) < Standing)
        {
            _isDue = false;
            animator.Play(Poses[_next++ % Poses.Length], Layer);
        }
    }

    private void Relax()
    {
        (_isDue, _left) = (false, 0f);
        Object.Get<Animator>()?.Play(Layer == PersonController.Arms ? PersonController.Free : PersonController.Moving, Layer, blend: 0.4f);
    }
}
