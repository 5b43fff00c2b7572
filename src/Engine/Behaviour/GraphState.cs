/*
 * GraphOwner steps its graph only while Running; Stopped is the initial state.
 */
namespace Keepshore.Engine.Behaviour;

public enum GraphState { Stopped, Running, Paused }
