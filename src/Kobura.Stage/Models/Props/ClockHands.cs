/*
 * Shows the world's time of day on two hands that turn around the origin. Build makes a child
 * object for each hand, draws them and then adds a component that turns both. The hands must be
 * built before their renderers are looked up, or the prominence would reach none of them.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The hands of a clock, for a face with a radius of one metre.</summary>
internal static class ClockHands
{
    public const string Template = "props/clock-hands";

    // From afar, thin hands would disappear sooner than the clock. 1 is usual.
    private const float HandProminence = 8f;

    private static readonly Prop HourHand = new(static m => m.Post(Palette.Navy, 0f, -0.1f, 0f, 0.12f, 0.65f, 0.02f));
    private static readonly Prop MinuteHand = new(static m => m.Post(Palette.Navy, 0f, -0.14f, 0f, 0.075f, 0.98f, 0.02f));

    [Template(Template)]
    public static void Build(SceneObject it)
    {
        // The minute hand is 0.03 in front, more than the hands' thickness of 0.02, so they pass
        // without touching.
        var (hour, minute) = (it.AddChild("Hour"), it.AddChild("Minute", new Vector3(0f, 0f, 0.03f)));
        HourHand.Build(hour);
        MinuteHand.Build(minute);
        foreach (var hand in it.AllBelow<MeshRenderer>())
        {
            hand.Prominence = HandProminence;
        }

        it.Add<Turning>(t => (t.Hour, t.Minute) = (hour, minute));
    }

    private sealed class Turning : Component
    {
        /// <summary>
        /// No time of day gives -1, so the first frame sets the hands.
        /// </summary>
        private int _shownMinutes = -1;

        public SceneObject Hour { get; set; } = null!;

        public SceneObject Minute { get; set; } = null!;

        protected override void OnFrame(float seconds)
        {
            int now = (int)(World.Get<HourOfDay>().Now * 60f);
            if (now != _shownMinutes)
            {
                _shownMinutes = now;
                // The hour hand moves 30 degrees an hour, or 0.5 a minute. At 13.5 hours, 810
                // minutes give 405 degrees, the same as 45, halfway between one and two.
                Hour.Transform.LocalRotation = Angles.ToRotation(0f, 0f, now * 0.5f);
                Minute.Transform.LocalRotation = Angles.ToRotation(0f, 0f, now * 6f);
            }
        }
    }
}
