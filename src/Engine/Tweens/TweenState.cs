using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tweens;

/// <summary>A running tween, to which <see cref="Tween"/> is the handle. After its end the object is reused for another one.</summary>
internal sealed class TweenState(TweenSystem system)
{
    private readonly List<TweenState> _children = [];
    private double _elapsed;

    /// <summary>Start within the sequence to which the tween belongs, in seconds.</summary>
    private double _start;

    /// <summary>Time up to which a sequence has played its tweens, in seconds. It begins at −1, so that tweens at 0 are played too.</summary>
    private double _position;

    private int _pass;
    private bool _hasReadStart;
    private bool _hasBegun;
    private bool _hasCalledBack;
    private bool _isChild;

    public TweenSystem System => system;

    /// <summary>Grows when the tween ends, so that older handles have no effect.</summary>
    public int Life { get; private set; }

    public bool IsOver { get; private set; } = true;
    public bool IsSequence { get; private set; }
    public bool IsPaused { get; set; }
    public bool IsRealTime { get; set; }
    public bool IsBackAndForth { get; set; }

    /// <summary>Whether the tween swings round a rest value, to which it returns even when it is killed.</summary>
    public bool IsSwing { get; set; }

    public double Length { get; private set; }
    public int Passes { get; set; }

    /// <summary>Start of the tween that was added last to a sequence, in seconds.</summary>
    public double LastStart { get; private set; }

    public Ease Ease { get; set; } = Eases.OutQuad;
    public Tie Owner { get; set; }
    public Action? Then { get; set; }

    /// <summary>What the tween changes, if the system knows it.</summary>
    public object? Subject { get; set; }

    /// <summary>Reads the start value when the tween begins.</summary>
    public Action<TweenState>? Read { get; set; }

    public Action<TweenState, float>? Apply { get; set; }
    public Action<float>? Setter { get; set; }
    public Vector4 From { get; set; }
    public Vector4 To { get; set; }
    public bool HasLostOwner => Owner.IsOver || Subject is ISceneItem { IsGone: true } or Transform { Object.IsGone: true };

    /// <summary>The length of all passes, in seconds.</summary>
    private double TotalLength => IsEndless ? double.PositiveInfinity : Length * PassCount;

    /// <summary>Inside a sequence an endless tween runs once.</summary>
    private int PassCount => _isChild && Passes == int.MaxValue ? 1 : Passes;

    private bool IsEndless => PassCount == int.MaxValue;

    public void Begin(double length, bool isSequence)
    {
        IsOver = false;
        IsSequence = isSequence;
        Length = Math.Max(0, length);
        Passes = 1;
        Ease = isSequence ? Eases.Linear : Eases.OutQuad;
        _position = -1;
    }

    public void Insert(double at, TweenState child)
    {
        if (!IsSequence)
            throw new InvalidOperationException("Only a sequence can hold other tweens");
        system.Remove(child);
        child._isChild = true;
        child._start = Math.Max(0, at);
        LastStart = child._start;
        Length = Math.Max(Length, child._start + child.TotalLength);
        // Children are sorted by their start; among equal ones the order of adding counts.
        int index = _children.Count;
        while (index > 0 && _children[index - 1]._start > child._start)
            index--;
        _children.Insert(index, child);
    }

    public void Step(double seconds)
    {
        if (HasLostOwner)
        {
            End();
            return;
        }
        if (IsPaused)
            return;
        _elapsed += seconds;
        Seek(_elapsed);
        if (!IsOver && _elapsed >= TotalLength)
            Finish();
    }

    /// <summary>Whether the tween, or one in its sequence, changes this object.</summary>
    public bool Changes(SceneObject item)
    {
        if (Subject is Transform transform ? transform.Object == item : (Subject as ISceneItem)?.Object == item)
            return true;
        foreach (var child in _children)
        {
            if (child.Changes(item))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Ends each swing in this tween that changes the same value as a swing that begins now, which would otherwise take the current value for the rest
    /// value.
    /// </summary>
    public void EndSwing(TweenState next)
    {
        if (this != next && IsSwing && Subject == next.Subject && Apply == next.Apply)
            End();
        foreach (var child in _children)
            child.EndSwing(next);
    }

    public void Complete()
    {
        if (IsEndless)
            Passes = _pass + 1;
        Seek(TotalLength);
        if (!IsOver)
            Finish();
    }

    public void End()
    {
        if (IsOver)
            return;
        IsOver = true;
        Life++;
        foreach (var child in _children)
            child.End();
        if (IsSwing && _hasBegun && !_hasCalledBack)
            Apply?.Invoke(this, 1);
    }

    /// <summary>Clears all references, so that an idle tween keeps no object alive.</summary>
    public void Recycle(Stack<TweenState> idle)
    {
        foreach (var child in _children)
            child.Recycle(idle);
        _children.Clear();
        Owner = default;
        From = default;
        To = default;
        Subject = null;
        Then = null;
        Read = null;
        Apply = null;
        Setter = null;
        IsPaused = false;
        IsRealTime = false;
        IsBackAndForth = false;
        IsSwing = false;
        _elapsed = 0;
        _start = 0;
        LastStart = 0;
        _pass = 0;
        _hasReadStart = false;
        _hasBegun = false;
        _hasCalledBack = false;
        _isChild = false;
        idle.Push(this);
    }

    private void Finish()
    {
        // Before the callback, since the end of a swing resets its value and would undo what the callback changes.
        End();
        system.Call(Then);
    }

    private void Seek(double at)
    {
        int pass = PassAt(at);
        _hasBegun = true;
        if (!_hasReadStart)
        {
            _hasReadStart = true;
            if (IsSwing)
                system.EndSwings(this);
            Read?.Invoke(this);
        }

        for (; IsSequence && _pass < pass; _pass++)
        {
            PlayChildren(IsBackward(_pass) ? 0 : Length);
            if (IsOver)
                return;
            if (!IsBackward(_pass + 1))
                Rewind();
        }
        _pass = pass;

        double position = Math.Clamp(at - pass * Length, 0, Length);
        if (IsBackward(pass))
            position = Length - position;
        // A linear sequence keeps full precision, so that its callbacks come exactly in the step in which they are due.
        if (IsSequence && Ease == Eases.Linear)
        {
            PlayChildren(position);
            return;
        }
        float eased = Ease(Length > 0 ? (float)(position / Length) : IsBackward(pass) ? 0 : 1);
        if (IsSequence)
            PlayChildren(Math.Clamp(eased, 0, 1) * Length);
        else if (Apply is not null)
            system.Apply(this, eased);
    }

    private int PassAt(double at)
    {
        if (Length > 0)
            return (int)Math.Min(at / Length, PassCount - 1);
        // An endless tween without a length makes one pass per step.
        return !IsEndless ? PassCount - 1 : _hasBegun ? _pass + 1 : 0;
    }

    private bool IsBackward(int pass) => IsBackAndForth && pass % 2 == 1;

    private void PlayChildren(double to)
    {
        // Stops at each start and end on the way, so that callbacks keep their order.
        while (to > _position)
        {
            double next = to;
            foreach (var child in _children)
            {
                if (child._start > _position && child._start < next)
                    next = child._start;
                if (child._start + child.TotalLength is var end && end > _position && end < next)
                    next = end;
            }
            _position = next;
            for (int i = 0; i < _children.Count && !IsOver; i++)
                _children[i].Follow(next, isForward: true);
            if (IsOver)
                return;
        }
        if (to == _position)
            return;
        _position = to;
        for (int i = _children.Count - 1; i >= 0; i--)
            _children[i].Follow(to, isForward: false);
    }

    /// <summary>Moves to the position of the sequence.</summary>
    private void Follow(double position, bool isForward)
    {
        double at = Math.Clamp(position - _start, 0, TotalLength);
        if (IsOver || HasLostOwner || (position < _start && !_hasBegun) || (_hasBegun && at == _elapsed && (_hasCalledBack || !isForward)))
            return;
        _elapsed = at;
        Seek(at);
        if (!isForward || _hasCalledBack || at < TotalLength)
            return;
        _hasCalledBack = true;
        system.Call(Then);
    }

    /// <summary>Prepares the children for another pass from their start values.</summary>
    private void Rewind()
    {
        _position = -1;
        foreach (var child in _children)
        {
            child._hasBegun = false;
            child._hasCalledBack = false;
            child._pass = 0;
            child._elapsed = 0;
            child.Rewind();
        }
    }
}
