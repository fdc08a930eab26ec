/*
 * Turns a motion, which is a function that sets a pose for a moment, into a clip with key frames.
 * ToClip poses one temporary rig at even steps of time and records the place of the hips, the
 * height of the eyes and the rotation of each bone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>Something that animals do. <paramref name="SetPose"/> gets the part of the motion that is over, from 0 to 1.</summary>
internal sealed record AnimalMotion(string Name, float Seconds, Action<AnimalPose, float> SetPose, float TravelInLegLengths = 0f)
{
    private const float KeyFramesPerSecond = 20f;

    public bool Loops { get; init; } = true;

    public bool HoldsWhileMoved { get; init; }

    public Clip ToClip(AnimalBones bones)
    {
        using var rig = new AnimalRig(bones);

        // Time grows with the root of the leg length: a leg of 0.12 m keeps Seconds, one of 0.48 m
        // doubles it. Four times the leg in twice the time gives twice the speed over the ground.
        float seconds = Seconds * MathF.Sqrt(rig.LegLength / 0.12f);
        var clip = new Clip(Name, Loops) { Length = seconds, GroundVelocity = new Vector3(0f, 0f, TravelInLegLengths * rig.LegLength / seconds) };
        int moments = Math.Max(2, (int)MathF.Ceiling(seconds * KeyFramesPerSecond));
        // Includes the end, so 15 moments give 16 keys and the last one is the pose at exactly 1.
        for (int i = 0; i <= moments; i++)
        {
            float time = seconds * i / moments;
            // Motions may add to what is in the pose, so each key starts from a new one.
            var pose = new AnimalPose();
            SetPose(pose, (float)i / moments);
            rig.Take(pose);
            clip.Move("Hips", time, rig.Skeleton["Hips"]!.LocalPosition);
            clip.Scale("Eyes", time, new Vector3(1f, MathF.Max(0.08f, pose.EyeOpenness), 1f));
            foreach (var bone in rig.Skeleton.Bones)
            {
                clip.Rotate(bone.Name, time, bone.LocalRotation);
            }
        }

        clip.Pack();
        return clip;
    }
}
