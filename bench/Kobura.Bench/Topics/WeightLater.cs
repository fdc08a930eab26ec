namespace Kobura.Bench.Topics;

/// <summary>The same at later starts, as players mostly have it. Needs the folder that <see cref="Weight"/> leaves.</summary>
[Counts("weight")]
internal sealed class WeightLater() : YardWeight(isFirstStart: false, goal: 480);
