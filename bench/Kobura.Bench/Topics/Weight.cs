namespace Kobura.Bench.Topics;

/// <summary>Memory of the school yard at the first start of a new build.</summary>
[Counts("weight")]
internal sealed class Weight() : YardWeight(isFirstStart: true, goal: 500);
