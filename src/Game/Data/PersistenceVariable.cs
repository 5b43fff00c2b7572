namespace Keepshore.Game.Data;

/// <summary>One stored setting with a default: read once, written through at every change.</summary>
public abstract class PersistenceVariable<T>(string key, T defaultValue)
{
    private T? _value;
    private bool _isRead;

    public T Value
    {
        get
        {
            if (!_isRead)
            {
                _isRead = true;
                _value = Get(key, defaultValue);
            }
            return _value!;
        }
        set
        {
            _isRead = true;
            _value = value;
            Set(key, value);
        }
    }

    protected abstract T Get(string key, T missing);

    protected abstract void Set(string key, T value);
}
