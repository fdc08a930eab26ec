namespace Kobura.Stage.People;

/// <summary>Dances in which a beat takes half a second.</summary>
public static partial class Movements
{
    internal static Movement[] Dances =>
    [
        // A wide step with open arms on one beat, the other foot closes with a clap on the next.
        new("dance", 1f, """
            0.0   body 3 -5 0, foot 10 0 0, heel 0, hips 0 6 -4, chest 5 -6 4, head 2 6 -4, arm 24 62 -20, elbow 46, fist 0.1, smile 1, mouth 0.2
            0.14  body 6 -6.4 0, arm 16 74 -20
            0.3   body 9 -1 0, footL 0 7 1, heelL 24, hips 0 0 6
            0.5   body 10 -4.6 0, footL -8 0 3, heelL 30, hips 0 -8 9, chest 2 18 -12, head -8 -10 9, reach 4.4 13 21, mouth 0.6
            0.6   reach 6 13 21, body 10 -2 0
            0.7   footL -8 0 3, reach 10 8 20
            0.86  body 7 -1.4 0, footL 3 7 1, heelL 10, footR 10 0 0, heelR 0, chest 2 4 -4, arm 30 50 -20, elbow 60
            """) { Loops = true, HasMirroredHalf = true, LagSeconds = 0.02f, Breath = 0f },

        // Pointing to the sky, to the ground and again to the sky, then rolling the arms.
        new("dance-2", 2f, """
            0.0    body 4 -3 0, footR 4 0 0, footL 4 0 0, armR 0 150 -40, elbowR 4, fistR 0.2, reachL 13 -14 3
            0.0    flareL 1, hips 0 -12 -8, chest -2 16 11, head -10 26 0, heelL 32, smile 1, mouth 0.5
            0.14   armR 0 142 -40, elbowR 12, body 4 -4.4 0
            0.34   body 4 -3.4 0, armR 0 146 -40, heelL 30, chest -2 14 10
            0.5    body -3 -6.5 0, reachR -5 -17 20, chest 14 -20 -5, head 10 -16 0, hips 0 10 6, heelL 0, heelR 30, mouth 0.1
            0.64   reachR -3 -14 20, body -3 -5 0
            0.84   body -3 -6 0, reachR -5 -17 20, heelR 28, chest 13 -18 -5
            1.0    body 4 -3 0, armR 0 150 -40, elbowR 4, hips 0 -12 -8, chest -2 16 11, head -10 26 0, heelL 32, heelR 0, mouth 0.5, flareL 1, reachL 13 -14 3
            1.14   armR 0 142 -40, body 4 -4.4 0
            1.25   armR 0 138 -40, elbowR 20
            1.5    body 0 -7 0, reachR 3 2 18, reachL 3 -12 18, flare 0.7, chest 7 0 0, head 2 0 0, hips 0 0 0, heelL 0, fist 0.6
            1.6    reachR 3 -5 24, reachL 3 -5 14
            1.7    reachR 3 -12 18, reachL 3 2 18, body 0 -3 0
            1.8    reachR 3 -5 14, reachL 3 -5 24
            """) { Loops = true, HasMirroredHalf = true, LagSeconds = 0.02f, Breath = 0f },

        // Skipping from foot to foot; the arm over the standing leg flies up.
        new("dance-3", 0.5f, """
            0.0    body 2 -3 0, footR 0 0 0, heelR 0, legL 54 6 0, kneeL 90, soleL 16, hips 0 -10 4, chest 2 14 -7
            0.0    head -6 -8 7, armR 0 136 -40, elbowR 24, armL 0 44 0, elbowL 70, fist 0.6, smile 1, mouth 0.6
            0.12   body 2 -6 0, heelR 0, footR 0 0 0, armR 0 144 -40
            0.34   body 0 6 0, footR 0 5 0, heelR 44, legL 34 6 0, kneeL 70, armR 0 96 -20, elbowR 50, armL 0 84 -20, elbowL 50
            """) { Loops = true, HasMirroredHalf = true, LagSeconds = 0.01f, Breath = 0f },

        // The twist: hips one way, arms the other, on the balls of both feet.
        new("dance-4", 0.5f, """
            0.0    body 1 -7 0, foot 4 0 0, heel 16, soleR 0 30 0, soleL 0 -16 0, hips 4 26 4, chest 8 -42 -6
            0.0    head -4 16 4, armR 42 34 0, armL -30 34 0, elbow 84, fist 0.7, smile 1, mouth 0.4
            0.16   body 1 -5 0, hips 4 24 4, chest 8 -38 -6, armR 38 34 0, armL -26 34 0, soleR 0 28 0, soleL 0 -14 0
            """) { Loops = true, HasMirroredHalf = true, LagSeconds = 0.02f, Breath = 0f },

        // Pushing the sky up with both hands, twice over each leg.
        new("dance-5", 1f, """
            0.0    body 5 -7 0, foot 7 0 0, heelR 0, heelL 24, hips 0 0 7, chest 9 8 -9, head 6 0 2, arm 0 78 -60, elbow 96, fist 0, smile 1, mouth 0.2
            0.2    body 6 -1.6 0, chest -5 8 -9, head -10 0 -3, arm 0 144 -50, elbow 12, mouth 0.7
            0.32   body 6 -2 0, arm 0 140 -50, elbow 18
            0.5    body 5 -7 0, chest 9 8 -9, head 6 0 2, arm 0 78 -60, elbow 96, heelL 24, mouth 0.2
            0.7    body 5 -1.6 0, chest -5 8 -9, head -10 0 -3, arm 0 144 -50, elbow 12, mouth 0.7, heelL 20
            0.82   body 3 -2 0, arm 0 140 -50, elbow 18
            """) { Loops = true, HasMirroredHalf = true, LagSeconds = 0.02f, Breath = 0f },
    ];
}
