/*
 * Holds up to two independent requests to keep the screen on, one through the session bus and one
 * through the X server. Creating the object makes both, in the order of the fields, and each
 * yields an open connection or 0 if its service can't be reached. The open connections are the
 * requests: no cookie is stored, and Dispose withdraws them by closing. ScreenAwake creates and
 * disposes these objects one after another on background threads.
 */
using System.Runtime.InteropServices;
using Keepshore.Desktop.Devices;

namespace Keepshore.Desktop.Awake;

/// <summary>
/// Asks the desktop over D-Bus to keep the screen on and, for desktops without that service, the X server itself. Both drop the
/// request when the connection closes, so it never outlives the program.
/// </summary>
internal sealed unsafe partial class LinuxRequest : IDisposable
{
    private const string Bus = "libdbus-1.so.3", ScreenSaver = "libXss.so.1";

    private const int SessionBus = 0;

    /// <summary>Size reserved for a DBusMessageIter, in bytes; larger than the real one.</summary>
    private const int IteratorSize = 256;

    private readonly nint _bus = AskDesktop();
    private readonly nint _display = AskXServer();

    public void Dispose()
    {
        // Comes before the check of the bus, so that a missing bus doesn't keep the display open.
        if (_display != 0)
            _ = X11.XCloseDisplay(_display);
        if (_bus == 0)
            return;
        // A private connection must be closed by its owner before the last reference is given up;
        // unref alone doesn't close it.
        dbus_connection_close(_bus);
        dbus_connection_unref(_bus);
    }

    /// <summary>
    /// Returns the connection that carries the request, or 0. The library is probed first because a
    /// missing one would otherwise throw from the field initialiser, and the X server would never
    /// be asked.
    /// </summary>
    private static nint AskDesktop()
    {
        // Without an address the library would start its own bus.
        if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS")) || !NativeLibrary.TryLoad(Bus, out _))
            return 0;
        // The connection must be private: a shared one may not be closed by its user, and closing
        // is how the request ends.
        nint bus = dbus_bus_get_private(SessionBus, error: 0);
        if (bus == 0)
            return 0;
        // By default the library ends the program when the session closes the connection.
        dbus_connection_set_exit_on_disconnect(bus, 0);
        const string Service = "org.freedesktop.ScreenSaver", ObjectPath = "/org/freedesktop/ScreenSaver";
        nint message = dbus_message_new_method_call(Service, ObjectPath, Service, "Inhibit");
        // Nobody reads the answer, which would hold the cookie for an explicit release.
        dbus_message_set_no_reply(message, 1);
        byte* iterator = stackalloc byte[IteratorSize];
        dbus_message_iter_init_append(message, iterator);
        // Inhibit expects the program's name first and the reason second.
        Append(iterator, "Keepshore");
        Append(iterator, "A game is running");
        _ = dbus_connection_send(bus, message, 0);
        // Sending only queues the message, and no loop serves this connection, so it is written
        // out here.
        dbus_connection_flush(bus);
        dbus_message_unref(message);
        return bus;
    }

    private static void Append(byte* iterator, string text)
    {
        nint bytes = Marshal.StringToCoTaskMemUTF8(text);
        // For a string, the library wants the address of the pointer to the text, not the pointer
        // itself. It copies the text into the message, so the memory can be freed at once.
        _ = dbus_message_iter_append_basic(iterator, 's', &bytes);
        Marshal.FreeCoTaskMem(bytes);
    }

    private static nint AskXServer()
    {
        if (!X11.IsAvailable || !NativeLibrary.TryLoad(ScreenSaver, out _))
            return 0;
        nint display = X11.XOpenDisplay(0);
        if (display == 0)
            return 0;
        // The extension must be queried first, since a server may lack it. The display is returned
        // either way, so Dispose closes it.
        if (XScreenSaverQueryExtension(display, out _, out _) != 0)
            XScreenSaverSuspend(display, 1);
        // Xlib buffers requests, and nothing else uses this connection to push the suspension out.
        _ = X11.XFlush(display);
        return display;
    }

    [LibraryImport(ScreenSaver)]
    private static partial int XScreenSaverQueryExtension(nint display, out int firstEvent, out int firstError);

    [LibraryImport(ScreenSaver)]
    private static partial void XScreenSaverSuspend(nint display, int isSuspended);

    [LibraryImport(Bus)]
    private static partial nint dbus_bus_get_private(int type, nint error);

    /// <summary>
    /// Booleans of this library are 32-bit integers, hence int here and in the other declarations.
    /// </summary>
    [LibraryImport(Bus)]
    private static partial void dbus_connection_set_exit_on_disconnect(nint connection, int exits);

    [LibraryImport(Bus)]
    private static partial int dbus_connection_send(nint connection, nint message, nint serial);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_flush(nint connection);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_close(nint connection);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_unref(nint connection);

    [LibraryImport(Bus, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint dbus_message_new_method_call(string service, string objectPath, string interfaceName, string method);

    [LibraryImport(Bus)]
    private static partial void dbus_message_set_no_reply(nint message, int isSet);

    [LibraryImport(Bus)]
    private static partial void dbus_message_iter_init_append(nint message, byte* iterator);

    [LibraryImport(Bus)]
    private static partial int dbus_message_iter_append_basic(byte* iterator, int type, nint* value);

    [LibraryImport(Bus)]
    private static partial void dbus_message_unref(nint message);
}
