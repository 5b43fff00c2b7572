namespace Keepshore.Game.Progression.Tables;

/// <summary>One thing of a reward: kind, id and how many.</summary>
public readonly record struct DailyRewardDataStruct(string Type, string Content, int Value);
