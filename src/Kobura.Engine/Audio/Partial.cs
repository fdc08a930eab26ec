namespace Kobura.Engine;

/// <summary>One of the pure waves that make up a tone.</summary>
/// <param name="Ratio">Pitch as a multiple of the tone's pitch.</param>
/// <param name="Gain">Loudness at the start.</param>
/// <param name="Fade">Speed of fading: after 1 / Fade seconds about a third is left. 0 never fades.</param>
internal readonly record struct Partial(float Ratio, float Gain, float Fade = 0f);
