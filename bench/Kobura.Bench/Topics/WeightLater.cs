namespace Kobura.Bench.Topics;

/// <summary>Memory of the school yard at later starts, which players have most often. Needs the folder that <see cref="Weight"/> leaves.</summary>
[Counts("weight")]
internal sealed class WeightLater() : YardWeight(isFirstStart: false, goal: 480);
