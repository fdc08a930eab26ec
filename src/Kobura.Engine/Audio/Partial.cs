namespace Kobura.Engine;

/// <summary>One of the pure waves that make up a tone.</summary>
/// <param name="Ratio">Its pitch as a multiple of the tone's.</param>
/// <param name="Gain">How loud it starts.</param>
/// <param name="Fade">How fast it fades: after 1 / Fade seconds a third is left. 0 holds.</param>
internal readonly record struct Partial(float Ratio, float Gain, float Fade = 0f);
