namespace Kobura.Bench.Topics;

/// <summary>Needs the folder that <see cref="Weight"/> leaves.</summary>
[Counts("weight")]
internal sealed class WeightLater() : YardWeight(isFirstStart: false, goal: 480);
