namespace Kobura.Engine;

/// <param name="Ratio">Pitch as a multiple of the tone's pitch.</param>
/// <param name="Fade">Speed of fading: after 1 / Fade seconds about a third is left. 0 never fades.</param>
internal readonly record struct Partial(float Ratio, float Gain, float Fade = 0f);
