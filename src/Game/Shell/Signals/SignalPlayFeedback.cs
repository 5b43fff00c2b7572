/*
 * Carries the FeedbackPlayer that is to be played.
 */
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalPlayFeedback(FeedbackPlayer Feedback);
