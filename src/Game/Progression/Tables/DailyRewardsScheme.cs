namespace Keepshore.Game.Progression.Tables;

/// <summary>A row of the calendar: contents of a reward, the reward of a day and a chest of the sequence stand side by side.</summary>
public sealed class DailyRewardsScheme
{
    public string IdDr = "";
    public string Type = "";
    public string Content = "";
    public int Value;

    public int DayNumber;
    public string IdByDayNumber = "";

    public string ChestSequence = "";
}
